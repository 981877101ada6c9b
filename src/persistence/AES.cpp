#include "persistence/AES.h"

#include "engine/core/Fields.h"
#include "persistence/ProfileSerializationException.h"

#include <openssl/evp.h>

#include <memory>

namespace persistence {

namespace {

constexpr std::size_t blockSize = 16;
constexpr std::size_t keySize = 16;
constexpr int iterations = 1000;

unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

}  // namespace

void AES::Context::Visit(Fields& fields) { fields("SaltKey", saltKey)("password", password)("VIKey", viKey); }

AES::AES(const Context& context) : _key(keySize, '\0'), _start(context.viKey, 0, blockSize) {
    if (context.password.empty() || context.saltKey.size() < 8 || _start.size() < blockSize) {
        throw ProfileSerializationException(
            "The cipher of saves needs a password, a salt of 8 bytes and a start text of 16 bytes");
    }
    const std::string& password = context.password;
    const std::string& salt = context.saltKey;
    const int derived =
        PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), Bytes(salt),
                               static_cast<int>(salt.size()), iterations, keySize, Bytes(_key));
    Expect(derived == 1, "a key can be derived");
}

std::string AES::Encrypt(std::string_view contents) const {
    std::string blocks(contents);
    blocks.resize((contents.size() + blockSize - 1) / blockSize * blockSize);
    return Run(blocks, true);
}

std::string AES::Decrypt(std::string_view bytes) const {
    if (bytes.size() % blockSize != 0) {
        throw ProfileSerializationException("The last block of the enciphered data is cut");
    }
    return Run(bytes, false);
}

std::string AES::Run(std::string_view bytes, bool encrypt) const {
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 &EVP_CIPHER_CTX_free);
    std::string result(bytes.size(), '\0');
    int done = 0;
    const bool worked = EVP_CipherInit_ex(cipher.get(), EVP_aes_128_cfb128(), nullptr, Bytes(_key),
                                          Bytes(_start), encrypt) == 1 &&
                        EVP_CipherUpdate(cipher.get(), Bytes(result), &done, Bytes(bytes),
                                         static_cast<int>(bytes.size())) == 1;
    Expect(worked && done == static_cast<int>(bytes.size()), "the cipher takes whole blocks");
    return result;
}

}  // namespace persistence

#include "engine/device/Hash.h"

#include "engine/core/Expect.h"

#include <openssl/evp.h>
#include <uuid/uuid.h>

namespace {

std::string Digest(std::string_view bytes, const EVP_MD* kind) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    Expect(EVP_Digest(bytes.data(), bytes.size(), digest, &size, kind, nullptr) == 1,
           "A hash can be made of any text.");
    std::string digits;
    for (unsigned i = 0; i < size; ++i) {
        digits += "0123456789abcdef"[digest[i] / 16];
        digits += "0123456789abcdef"[digest[i] % 16];
    }
    return digits;
}

}  // namespace

std::string Md5(std::string_view bytes) { return Digest(bytes, EVP_md5()); }
std::string Sha256(std::string_view bytes) { return Digest(bytes, EVP_sha256()); }

std::string NewUuid() {
    uuid_t id;
    uuid_generate_random(id);
    char text[UUID_STR_LEN];
    uuid_unparse_lower(id, text);
    return text;
}

#pragma once

#include <string>
#include <string_view>

class Fields;

namespace persistence {

// Encrypts saves with a key derived from texts: AES-128 in CFB mode over whole blocks of 16 bytes.
class AES {
public:
    // Saves can only be read with the three texts they were written with.
    struct Context {
        std::string saltKey;
        std::string password;
        std::string viKey;  // its first 16 bytes are the initialization vector
        void Visit(Fields& fields);
    };

    // Throws when a text is too short to protect anything.
    explicit AES(const Context& context);

    std::string Encrypt(std::string_view contents) const;  // padded with zero bytes to whole blocks
    std::string Decrypt(std::string_view bytes) const;     // keeps the padding; throws when a block is cut

private:
    std::string Run(std::string_view bytes, bool encrypt) const;

    std::string _key;
    std::string _start;
};

}  // namespace persistence

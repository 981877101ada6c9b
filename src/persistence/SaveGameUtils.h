#pragma once

#include <string>
#include <string_view>

namespace persistence {

// The save file as an attachment for an e-mail to support. Its bytes are reversed after a signature, so
// that no mail program takes it for a format that it knows.
struct SaveGameUtils {
    static constexpr std::string_view GetFileName() { return "Profile.maildata"; }

    static std::string GetEncodedData(std::string_view save) {
        std::string data = "\xAF\xBF\xCF\xDF";
        return data.append(save.rbegin(), save.rend());
    }
};

}  // namespace persistence

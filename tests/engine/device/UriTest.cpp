#include "engine/core/Text.h"
#include "engine/device/Uri.h"

#include <gtest/gtest.h>

namespace {

TEST(UriTest, PutsAddressesTogether) {
    const struct {
        const char* root;
        const char* target;
        const char* address;
    } cases[] = {
        {"https://farm.example", "version/check", "https://farm.example/version/check"},
        {"https://farm.example/a/b", "version/check", "https://farm.example/a/version/check"},
        {"https://farm.example/a/b/?c=/d/", "version/check", "https://farm.example/a/b/version/check"},
        {"https://farm.example/a/", "/info", "https://farm.example/info"},
        {"https://farm.example/a/", "", "https://farm.example/a/"},
        {"farm.example", "info", ""},
    };
    for (const auto& [root, target, address] : cases) {
        EXPECT_EQ(Combine(root, target), address);
    }
    const std::string query =
        Combine("https://farm.example/", "x", {{"a", "x y"}, {"b", "1&c=2"}, {"d", ""}});
    EXPECT_EQ(ToLower(query), "https://farm.example/x?a=x+y&b=1%26c%3d2&d=");
}

TEST(UriTest, LeavesLoginsOutOfLogs) {
    const std::pair<const char*, const char*> cases[] = {
        {"https://name:p@ss@farm.example/a", "https://farm.example/a"},
        {"name:pass@farm.example", "farm.example"},
        {"https://farm.example/a@b?c=d@e", "https://farm.example/a@b?c=d@e"},
    };
    for (const auto& [address, logged] : cases) {
        EXPECT_EQ(WithoutLogin(address), logged);
    }
}

TEST(UriTest, OnlyEncryptedOrLocalAddressesAreSafe) {
    for (const char* safe : {"https://farm.example/", "HTTPS://farm.example", "http://127.0.0.1:80/a",
                             "http://localhost", "http://[::1]/"}) {
        EXPECT_TRUE(IsSafe(safe)) << safe;
    }
    for (const char* open : {"", "http://farm.example/", "http://localhost.example/", "ftp://localhost/",
                             "http://127.0.0.1:80@farm.example/", "http://localhost\\@farm.example/"}) {
        EXPECT_FALSE(IsSafe(open)) << open;
    }
}

}  // namespace

#include "engine/device/Hash.h"
#include "persistence/EncryptedFileStorage.h"
#include "persistence/JsonStorageFormat.h"
#include "persistence/ProfileSerializationException.h"

#include <gtest/gtest.h>

namespace {

using namespace persistence;

const AES::Context texts{
    .saltKey = "fedcba9876543210", .password = "0123456789abcdef", .viKey = "ABCDEFGHIJKLMNOPQ"};

std::string Refusal(const EncryptedFileStorage& storage, std::string_view bytes) {
    try {
        storage.Decode("a/Profile.save", bytes);
    } catch (const ProfileSerializationException& error) {
        return error.what();
    }
    return "";
}

TEST(EncryptedFileStorage, WritesTheFormatOfExistingSaves) {
    const std::string json = JsonStorageFormat({}).SerializeToJson(std::make_shared<ProfileData>());
    EXPECT_EQ(json, R"({"t":"Data.ProfileJsonData","v":{"Version":1,"Index":0}})");
    const std::string file = EncryptedFileStorage(texts).Encode(json);
    EXPECT_EQ(file.size(), 68u);
    EXPECT_EQ(Sha256(file), "f98eb4a2cc8d94a51b0db223b38c4c76481f65a2c97964fcfe0aa8cb9a0cf475");
}

TEST(EncryptedFileStorage, FillsTheLastBlockWithZeroBytes) {
    const EncryptedFileStorage storage(texts);
    for (const auto& [length, blocks] : {std::pair(0, 0), {32, 2}, {33, 3}}) {
        const std::string contents(length, 'x');
        const std::string file = storage.Encode(contents);
        EXPECT_EQ(file.size(), 4u + 16 * blocks);
        EXPECT_EQ(storage.Decode("", file), contents + std::string(16 * blocks - length, '\0'));
    }
}

TEST(EncryptedFileStorage, RefusesOtherFiles) {
    const EncryptedFileStorage storage(texts);
    const std::string file = storage.Encode("{}");
    EXPECT_EQ(Refusal(storage, "\2" + file.substr(1)),
              "a/Profile.save: File version mismatch: loadedVersion=2, currentVersion=1");
    EXPECT_NE(Refusal(storage, file.substr(0, 3)), "");
    EXPECT_NE(Refusal(storage, file + "x"), "");
}

TEST(EncryptedFileStorage, RefusesKeysThatAreTooShort) {
    for (const AES::Context& weak :
         {AES::Context{"fedcba9876543210", "", "ABCDEFGHIJKLMNOPQ"},
          AES::Context{"fedcba9", "0123456789abcdef", "ABCDEFGHIJKLMNOPQ"},
          AES::Context{"fedcba9876543210", "0123456789abcdef", "ABCDEFGHIJKLMNO"}}) {
        EXPECT_THROW(EncryptedFileStorage{weak}, ProfileSerializationException);
    }
}

}  // namespace

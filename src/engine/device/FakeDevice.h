#pragma once

#include "engine/device/Device.h"

// A device that tells what a test wants it to.
struct FakeDevice final : IDevice {
    const DeviceFacts& Facts() const override { return facts; }
    float Battery() const override { return 1; }
    bool Online() const override { return true; }
    bool Open(std::string_view address) override {
        opened = address;
        return false;
    }

    Promise<bool> Compose(Mail mail) override {
        letter = std::move(mail);
        return hasMailProgram;
    }
    void Copy(const std::string& text) override { copied = text; }

    std::string opened;
    std::string copied;
    Mail letter;
    bool hasMailProgram = true;
    DeviceFacts facts{.id = "abc"};
};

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

    std::string opened;
    DeviceFacts facts{.id = "abc"};
};

#pragma once

#include "engine/core/Promise.h"
#include "engine/device/Background.h"

#include <string>
#include <string_view>

class Folder;
class Window;

// The graphics card or program that draws in the window. Unknown numbers are 0.
struct GraphicsFacts {
    std::string type;
    std::string name;
    std::string vendor;
    std::string version;
    int memory = 0;  // in megabytes
    int maxCubemapSize = 0;
    int maxTextureSize = 0;
};

// Facts about the device that stay the same during a run. Unknown texts are empty.
struct DeviceFacts {
    std::string id;  // drawn at random at the first start, so it tells nothing about the player
    std::string model;
    std::string name;
    std::string system;
    std::string processor;
    int processors = 0;
    int memory = 0;        // in megabytes
    std::string language;  // its English name
    GraphicsFacts graphics;
};

struct Mail {
    std::string address;
    std::string subject;
    std::string text;
    std::string attachment;  // the path of a file; none when it is empty
};

// The game begins in this language if `texts.csv` has a column for it.
std::string SystemLanguage();

class IDevice {
public:
    virtual ~IDevice() = default;

    virtual const DeviceFacts& Facts() const = 0;
    virtual float Battery() const = 0;  // 0 to 1, or -1 when unknown
    virtual bool Online() const = 0;    // there is a network; whether a server answers is another question

    // Shows a web page or begins an email, in the program the player uses for it. False when there is none.
    virtual bool Open(std::string_view address) = 0;

    // Hands an email to the player's mail program, where they can read and send it. False when there is none.
    virtual Promise<bool> Compose(Mail mail) = 0;

    virtual void Copy(const std::string& text) = 0;  // for pasting it elsewhere
};

class Device final : public IDevice {
public:
    explicit Device(const Folder& persistent, const Window* window = nullptr);

    const DeviceFacts& Facts() const override { return _facts; }
    float Battery() const override;
    bool Online() const override;
    bool Open(std::string_view address) override;
    Promise<bool> Compose(Mail mail) override;
    void Copy(const std::string& text) override;

private:
    DeviceFacts _facts;
    Background _mailProgram;  // which may run for as long as the player writes
};

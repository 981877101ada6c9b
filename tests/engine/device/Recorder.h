#pragma once

#include "engine/device/TempFolder.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <thread>

// An audio device that writes what it plays to a file, faster than real time. Create it before the sounds.
template<class Temp = TempFolder>
struct RecorderIn : Temp {
    RecorderIn() {
        this->folder.Make();
        setenv("SDL_AUDIODRIVER", "disk", 1);
        setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
        setenv("SDL_DISKAUDIODELAY", "1", 1);
    }
    ~RecorderIn() { setenv("SDL_AUDIODRIVER", "dummy", 1); }

    // Whether something can be heard at the end of its next second.
    bool Hears() const {
        constexpr std::uintmax_t second = 44100 * 4;
        const std::uintmax_t end = std::filesystem::file_size(file) + second;
        while (std::filesystem::file_size(file) < end) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        std::string last(second / 4, '\0');  // the file grows while it is read, so never all of it
        std::ifstream recording(file);
        recording.seekg(static_cast<std::streamoff>(end - last.size()));
        recording.read(last.data(), static_cast<std::streamsize>(last.size()));
        return last.find_first_not_of('\0') != last.npos;
    }

    const std::string file = this->folder.Path() + "/played";
};

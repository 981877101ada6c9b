#include "app/Engine.h"
#include "app/FirstScreen.h"

#include <cstdio>
#include <string_view>

int main(int count, char** words) {
    app::Engine engine(app::Engine::Display::Window, Folder::Persistent("games.barnroad.idlefarm"));
    const app::FirstScreen screen(engine);
    if (engine.window) {
        engine.loop.Run();
        return 0;
    }
    const char* file = count > 1 ? words[1] : "barnroad.png";
    for (int frame = 0; frame < 180; ++frame) {
        engine.loop.Step(1 / 60.f);
    }
    std::printf("There is no display here. The picture is in %s\n", file);
    return WritePng(engine.loop.Picture(), file) ? 0 : 1;
}

#include "shell/ConsoleView.h"

#include "engine/core/Frame.h"
#include "engine/draw/Kit.h"

#include <SDL.h>
#include <imgui.h>
#include <imgui_stdlib.h>

#include <algorithm>
#include <cfloat>
#include <sstream>
#include <string>
#include <utility>
#include <vector>

namespace shell {

namespace {

constexpr float letterSize = 26;  // twice the font's own size, because it is made of pixels

std::string AddLetters(Kit& kit) {
    unsigned char* opacity = nullptr;
    Vec2i size;
    ImGui::GetIO().Fonts->GetTexDataAsAlpha8(&opacity, &size.x, &size.y);
    Bitmap letters(size.x, size.y);
    std::transform(opacity, opacity + letters.pixels.size(), letters.pixels.begin(),
                   [](unsigned char alpha) { return alpha * 0x01010101u; });
    return kit.Add(std::move(letters), {static_cast<float>(size.x), static_cast<float>(size.y)});
}

Painter::Corner ToCorner(const ImDrawVert& corner) {
    const ImVec4 color = ImGui::ColorConvertU32ToFloat4(corner.col);
    return {
        {corner.pos.x, corner.pos.y}, {corner.uv.x, 1 - corner.uv.y}, {color.x, color.y, color.z, color.w}};
}

void DrawList(Canvas::Brush& brush, const Matrix& fromPixels, std::string_view letters,
              const ImDrawList& list) {
    for (const ImDrawCmd& command : list.CmdBuffer) {
        const ImVec4& room = command.ClipRect;
        brush.Place(fromPixels, Bounds(fromPixels, Rect::Between({room.x, room.y}, {room.z, room.w})), 1,
                    false, false);
        std::vector<Painter::Corner> triangles;
        for (unsigned i = 0; i < command.ElemCount; ++i) {
            const ImDrawIdx corner = list.IdxBuffer[static_cast<int>(command.IdxOffset + i)];
            triangles.push_back(ToCorner(list.VtxBuffer[static_cast<int>(command.VtxOffset) + corner]));
        }
        brush.Shape(letters, triangles, Look::Normal);
    }
}

// The mouse's place, in the pixels that the console is drawn with.
ImVec2 PlaceOf(Uint32 window, Sint32 x, Sint32 y) {
    const ImVec2 pixels = ImGui::GetIO().DisplaySize;
    Vec2i size{static_cast<int>(pixels.x), static_cast<int>(pixels.y)};
    if (SDL_Window* found = SDL_GetWindowFromID(window)) {
        SDL_GetWindowSize(found, &size.x, &size.y);
    }
    return {static_cast<float>(x) * pixels.x / static_cast<float>(size.x),
            static_cast<float>(y) * pixels.y / static_cast<float>(size.y)};
}

void FillVariables(std::deque<Console::Variable>& variables) {
    if (!ImGui::CollapsingHeader("Variables")) {
        return;
    }
    for (auto& [name, value] : variables) {
        if (bool* on = std::get_if<bool>(&value)) {
            ImGui::Checkbox(name.c_str(), on);
        } else {
            ImGui::SetNextItemWidth(ImGui::GetFontSize() * 8);
            ImGui::InputText(name.c_str(), &std::get<std::string>(value));
        }
    }
}

// Shows only the lines that contain the typed words.
void FillPage(const Console::Page& page) {
    static ImGuiTextFilter wanted;
    wanted.Draw("Find", ImGui::GetIO().DisplaySize.x / 2);
    ImGui::PushTextWrapPos(ImGui::GetIO().DisplaySize.x - 60);
    std::istringstream lines(page.text());
    for (std::string line; std::getline(lines, line);) {
        if (wanted.PassFilter(line.c_str())) {
            ImGui::Bullet();
            ImGui::TextUnformatted(line.c_str());
        }
    }
    ImGui::PopTextWrapPos();
}

}  // namespace

ConsoleView::ConsoleView(Console& console, Canvas& canvas, Kit& kit)
    : _console(console),
      _fpsEnabled(console.RegisterVariable({"FPS Enabled", false})),
      _canvas(canvas),
      _kit(kit) {
    ImGui::CreateContext();
    ImGui::GetIO().IniFilename = nullptr;
    ImGui::GetIO().KeyMap[ImGuiKey_Backspace] = SDL_SCANCODE_BACKSPACE;
    ImFontConfig font;
    font.SizePixels = letterSize;
    ImGui::GetIO().Fonts->AddFontDefault(&font);
    _letters = AddLetters(_kit);
    _canvas.drawOnTop = [this](Canvas::Brush& brush) { Draw(brush); };
    SDL_SetEventFilter(Filter, this);
}

ConsoleView::~ConsoleView() {
    SDL_SetEventFilter(nullptr, nullptr);
    _canvas.drawOnTop = {};
    _kit.Remove(_letters);
    ImGui::DestroyContext();
}

int ConsoleView::Filter(void* self, SDL_Event* event) {
    return !static_cast<ConsoleView*>(self)->Handle(*event);
}

// Returns whether the event is kept from the game.
bool ConsoleView::Handle(const SDL_Event& event) {
    ImGuiIO& io = ImGui::GetIO();
    switch (event.type) {
        case SDL_KEYDOWN:
            open ^= event.key.keysym.sym == SDLK_F1 && !event.key.repeat;
            [[fallthrough]];
        case SDL_KEYUP:
            io.KeysDown[event.key.keysym.scancode] = event.type == SDL_KEYDOWN;
            return io.WantTextInput;
        case SDL_TEXTINPUT:
            io.AddInputCharactersUTF8(event.text.text);
            return io.WantTextInput;
        case SDL_MOUSEMOTION:
            io.MousePos = PlaceOf(event.motion.windowID, event.motion.x, event.motion.y);
            return io.WantCaptureMouse;
        case SDL_MOUSEBUTTONDOWN:
            io.MouseDown[0] = _isPressed = true;
            _keepsRelease = io.WantCaptureMouse;
            return _keepsRelease;
        case SDL_MOUSEBUTTONUP:
            _isPressed = false;
            return std::exchange(_keepsRelease, false);
        case SDL_MOUSEWHEEL:
            io.MouseWheel += event.wheel.preciseY;
            return io.WantCaptureMouse;
        default:
            return false;
    }
}

void ConsoleView::Draw(Canvas::Brush& brush) {
    const Vec2i pixels = _canvas.Pixels();
    ImGuiIO& io = ImGui::GetIO();
    io.DisplaySize = {static_cast<float>(pixels.x), static_cast<float>(pixels.y)};
    const std::uint64_t last = std::exchange(_drawn, SDL_GetTicks64());
    io.DeltaTime = static_cast<float>(std::max<std::uint64_t>(_drawn - last, 1)) / 1000;
    ImGui::NewFrame();
    Fill();
    ImGui::Render();
    io.MouseDown[0] = _isPressed;  // not earlier, or a click within one frame would be missed
    const ImDrawData& data = *ImGui::GetDrawData();
    for (int i = 0; i < data.CmdListsCount; ++i) {
        DrawList(brush, _canvas.FromPixels(), _letters, *data.CmdLists[i]);
    }
}

void ConsoleView::Fill() {
    if (std::get<bool>(_fpsEnabled.value)) {
        const std::string fps = std::to_string(static_cast<int>(ImGui::GetIO().Framerate + .5f)) + " FPS";
        ImGui::GetForegroundDrawList()->AddText({8, 4}, IM_COL32_WHITE, fps.c_str());
    }
    if (!open) {
        return;
    }
    ImGui::SetNextWindowPos({20, 40}, ImGuiCond_FirstUseEver);
    ImGui::SetNextWindowSizeConstraints({}, {FLT_MAX, ImGui::GetIO().DisplaySize.y - 60});
    ImGui::Begin("Console", &open, ImGuiWindowFlags_AlwaysAutoResize);
    FillVariables(_console.Variables());
    for (const Console::Action& action : _console.Actions()) {
        if (ImGui::Button(action.name.c_str())) {
            AtFrameEnd([this, name = action.name] { _console.Run(name); });  // not in the middle of drawing
        }
    }
    for (const Console::Page& page : _console.Pages()) {
        if (ImGui::CollapsingHeader(page.name.c_str())) {
            FillPage(page);
        }
    }
    ImGui::End();
}

}  // namespace shell

#include "shell/ConsoleView.h"

#include "engine/core/Frame.h"
#include "engine/draw/Canvas.h"
#include "shell/Console.h"

#include <SDL.h>
#include <imgui.h>

#include <algorithm>
#include <cfloat>
#include <sstream>
#include <string>
#include <utility>

namespace shell {

namespace {

constexpr float letterSize = 26;  // twice that of the font, which is made of pixels

SDL_Texture* DrawLetters(SDL_Renderer& renderer) {
    unsigned char* pixels = nullptr;
    int width = 0;
    int height = 0;
    ImGui::GetIO().Fonts->GetTexDataAsRGBA32(&pixels, &width, &height);
    SDL_Texture* letters =
        SDL_CreateTexture(&renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
    SDL_UpdateTexture(letters, nullptr, pixels, 4 * width);
    SDL_SetTextureBlendMode(letters, SDL_BLENDMODE_BLEND);
    ImGui::GetIO().Fonts->SetTexID(letters);
    return letters;
}

void DrawList(SDL_Renderer& renderer, const ImDrawList& list) {
    constexpr int step = sizeof(ImDrawVert);
    for (const ImDrawCmd& command : list.CmdBuffer) {
        const ImVec4& room = command.ClipRect;
        const SDL_Rect clip{static_cast<int>(room.x), static_cast<int>(room.y),
                            static_cast<int>(room.z - room.x), static_cast<int>(room.w - room.y)};
        const ImDrawVert* first = list.VtxBuffer.Data + command.VtxOffset;
        SDL_RenderSetClipRect(&renderer, &clip);
        SDL_RenderGeometryRaw(&renderer, static_cast<SDL_Texture*>(command.GetTexID()), &first->pos.x, step,
                              reinterpret_cast<const SDL_Color*>(&first->col), step, &first->uv.x, step,
                              list.VtxBuffer.Size - static_cast<int>(command.VtxOffset),
                              list.IdxBuffer.Data + command.IdxOffset, static_cast<int>(command.ElemCount),
                              sizeof(ImDrawIdx));
    }
}

// Only the lines in which the words stand that were typed.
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

ConsoleView::ConsoleView(const Console& console, Canvas& canvas) : _console(console), _canvas(canvas) {
    ImGui::CreateContext();
    ImGui::GetIO().IniFilename = nullptr;
    ImGui::GetIO().KeyMap[ImGuiKey_Backspace] = SDL_SCANCODE_BACKSPACE;
    ImFontConfig font;
    font.SizePixels = letterSize;
    ImGui::GetIO().Fonts->AddFontDefault(&font);
    _canvas.drawOnTop = [this](SDL_Renderer& renderer) { Draw(renderer); };
    SDL_SetEventFilter(Filter, this);
}

ConsoleView::~ConsoleView() {
    SDL_SetEventFilter(nullptr, nullptr);
    _canvas.drawOnTop = {};
    SDL_DestroyTexture(_letters);
    ImGui::DestroyContext();
}

int ConsoleView::Filter(void* self, SDL_Event* event) {
    return !static_cast<ConsoleView*>(self)->Handle(*event);
}

// Returns whether the game shall not hear of it.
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
            io.MousePos = {static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)};
            return io.WantCaptureMouse;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            io.MouseDown[0] = event.type == SDL_MOUSEBUTTONDOWN;
            return io.WantCaptureMouse && io.MouseDown[0];
        case SDL_MOUSEWHEEL:
            io.MouseWheel += event.wheel.preciseY;
            return io.WantCaptureMouse;
        default:
            return false;
    }
}

void ConsoleView::Draw(SDL_Renderer& renderer) {
    if (!_letters) {
        _letters = DrawLetters(renderer);
    }
    const Vec2i pixels = _canvas.Pixels();
    Vec2i size = pixels;
    if (SDL_Window* window = SDL_RenderGetWindow(&renderer)) {
        SDL_GetWindowSize(window, &size.x, &size.y);
    }
    ImGuiIO& io = ImGui::GetIO();
    io.DisplaySize = {static_cast<float>(size.x), static_cast<float>(size.y)};
    const std::uint64_t last = std::exchange(_drawn, SDL_GetTicks64());
    io.DeltaTime = static_cast<float>(std::max<std::uint64_t>(_drawn - last, 1)) / 1000;
    ImGui::NewFrame();
    Fill();
    ImGui::Render();
    SDL_RenderSetScale(&renderer, static_cast<float>(pixels.x) / io.DisplaySize.x,
                       static_cast<float>(pixels.y) / io.DisplaySize.y);
    const ImDrawData& data = *ImGui::GetDrawData();
    for (int i = 0; i < data.CmdListsCount; ++i) {
        DrawList(renderer, *data.CmdLists[i]);
    }
    SDL_RenderSetScale(&renderer, 1, 1);
}

void ConsoleView::Fill() {
    if (fpsEnabled) {
        const std::string fps = std::to_string(static_cast<int>(ImGui::GetIO().Framerate + .5f)) + " FPS";
        ImGui::GetForegroundDrawList()->AddText({8, 4}, IM_COL32_WHITE, fps.c_str());
    }
    if (!open) {
        return;
    }
    ImGui::SetNextWindowPos({20, 40}, ImGuiCond_FirstUseEver);
    ImGui::SetNextWindowSizeConstraints({}, {FLT_MAX, ImGui::GetIO().DisplaySize.y - 60});
    ImGui::Begin("Console", &open, ImGuiWindowFlags_AlwaysAutoResize);
    ImGui::Checkbox("FPS Enabled", &fpsEnabled);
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

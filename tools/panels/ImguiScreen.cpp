/*
 * Runs Dear ImGui on the engine's input and drawing. BeginFrame hands the library the view's size,
 * the time, the font, touches and keys; the panels then make their calls, and EndFrame closes the
 * frame. Draw turns the finished lists into textured quads, and can do so until the next
 * BeginFrame. StartAnew throws the whole context away, so the font has to be built again before
 * the next frame.
 */
#include "tools/panels/ImguiScreen.h"

#include <imgui.h>
#include <imgui_internal.h>

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/Application/Application.h"
#include "engine/Core/Clock.h"
#include "engine/Drawing/View.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Graphics/Picture.h"
#include "engine/Graphics/PictureTexture.h"
#include "engine/Input/Touch.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/EditingKeys.h"
#include "engine/Platform/Platform.h"

namespace Tools::Panels {
namespace {

using namespace Engine;

constexpr float LetterHeight = 28;
constexpr const char* FontFile = "fonts/Lato-Bold.ttf";
// The library's own numbers for the keys that it hears of.
constexpr int EraseKey = 1;
constexpr int SubmitKey = 2;

// The view counts upwards and the library downwards, so y is taken from the upper edge. In an area
// from (-400, -300) to (400, 300), the world's (0, 0) becomes (400, 300).
ImVec2 ToScreen(Vector2 pixel) {
  const Rect area = View::Area();
  const Vector2 point = View::PixelToWorld(pixel);
  return {point.X - area.Min.X, area.Max.Y - point.Y};
}

Vertex ToVertex(const ImDrawVert& vertex, Vector2 corner) {
  // Texture places between 0 and 1 fill 16 bits, and the half rounds to the nearest: 1 gives 65535
  // and 0.5 gives 32768.
  const auto share = [](float value) { return static_cast<std::uint16_t>(value * 65535 + 0.5f); };
  const auto channel = [&vertex](int shift) { return static_cast<std::uint8_t>(vertex.col >> shift); };
  return {{corner.X + vertex.pos.x, corner.Y - vertex.pos.y},
          share(vertex.uv.x),
          share(vertex.uv.y),
          {.Tint = {channel(IM_COL32_R_SHIFT), channel(IM_COL32_G_SHIFT), channel(IM_COL32_B_SHIFT),
                    channel(IM_COL32_A_SHIFT)}}};
}

}  // namespace

void ImguiScreen::ContextEnd::operator()(ImGuiContext* context) const { ImGui::DestroyContext(context); }

ImguiScreen::ImguiScreen() { StartAnew(); }

ImguiScreen::~ImguiScreen() = default;

void ImguiScreen::StartAnew() {
  // One at a time is the current one.
  _context.reset();
  _context.reset(ImGui::CreateContext());
  // The new context has no font yet, and a size that no font has makes MakeFont build one in the
  // next BeginFrame.
  _letterPixels = 0;
  ImGuiIO& io = ImGui::GetIO();
  // Without a name the library writes no file of window positions.
  io.IniFilename = nullptr;
  io.ConfigWindowsMoveFromTitleBarOnly = true;
  // The library looks for its keys in KeysDown at these places, which ReadKeys fills.
  io.KeyMap[ImGuiKey_Backspace] = EraseKey;
  io.KeyMap[ImGuiKey_Enter] = SubmitKey;
  ImGuiStyle& style = ImGui::GetStyle();
  style.ScaleAllSizes(2);
  style.WindowRounding = 12;
  style.FrameRounding = 6;
  style.Colors[ImGuiCol_WindowBg].w = 0.92f;
  style.Colors[ImGuiCol_FrameBg] = {0.24f, 0.33f, 0.45f, 1};
}

bool ImguiScreen::WantsTouchAt(Vector2 point) const {
  // An open popup closes at a touch beside it, so it needs that touch wherever it falls.
  if (_context->OpenPopupStack.Size > 0) return true;
  return std::ranges::any_of(_context->Windows, [point](const ImGuiWindow* window) {
    return window->WasActive && !(window->Flags & ImGuiWindowFlags_NoInputs) &&
           window->Rect().Contains({point.X, point.Y});
  });
}

void ImguiScreen::BeginFrame() {
  ImGuiIO& io = ImGui::GetIO();
  io.DisplaySize = {View::Size().X, View::Size().Y};
  // The library asserts that time moves forward, so a frame of 0 seconds counts as 0.0001.
  io.DeltaTime = std::max(static_cast<float>(Clock::Current().RealFrameSeconds()), 1e-4f);
  // NewFrame needs a finished font and locks the atlas for the frame, so the font can change only
  // before it.
  MakeFont();
  ReadTouches();
  ReadKeys();
  ImGui::NewFrame();
}

void ImguiScreen::EndFrame() {
  ImGui::Render();
  // The platform hears of the keyboard only when the wish changes, not in each frame.
  if (ImGui::GetIO().WantTextInput == _wantsKeyboard) return;
  _wantsKeyboard = !_wantsKeyboard;
  Platform::Current().SetKeyboardWanted(_wantsKeyboard);
}

void ImguiScreen::Draw(DrawList& list, Vector2 corner) const {
  const ImDrawData* data = ImGui::GetDrawData();
  if (!data || !_letters) return;
  // The clip is given with the list's placement already applied, while the vertices get the bare
  // corner.
  const Vector2 origin = list.Placement().Point(corner);
  for (int number = 0; number < data->CmdListsCount; number++) {
    const ImDrawList* part = data->CmdLists[number];
    for (const ImDrawCmd& command : part->CmdBuffer) {
      const ImVec4& clip = command.ClipRect;
      list.SetClip(Rect{{origin.X + clip.x, origin.Y - clip.w}, {origin.X + clip.z, origin.Y - clip.y}});
      const ImDrawIdx* corners = part->IdxBuffer.Data + command.IdxOffset;
      const auto vertex = [&](unsigned index) {
        return ToVertex(part->VtxBuffer[static_cast<int>(command.VtxOffset + corners[index])], corner);
      };
      for (unsigned index = 0; index < command.ElemCount; index += 3) {
        // A rectangle comes as the indices 0 1 2 0 2 3, so the fourth repeats the first and the
        // fifth the third. Its six indices then become one quad, and the loop skips the second
        // triangle. A triangle alone repeats its last corner, which leaves the quad's other half
        // without area.
        const bool isQuad = index + 5 < command.ElemCount && corners[index + 3] == corners[index] &&
                            corners[index + 4] == corners[index + 2];
        // Two triangles that share a side, counted from the lower left corner, or one alone.
        const Quad quad = isQuad
                              ? Quad{vertex(index + 5), vertex(index + 2), vertex(index + 1), vertex(index)}
                              : Quad{vertex(index), vertex(index + 1), vertex(index + 2), vertex(index + 2)};
        // Plain shapes use this texture too, since the library keeps a white spot for them among
        // the letters.
        list.Add({_letters.get()}, {&quad, 1});
        if (isQuad) index += 3;
      }
    }
  }
  // Otherwise the last command's clip would also cut what is added to the list later.
  list.SetClip({});
}

// Its pixels are those of the screen, so it is made anew when that changes.
void ImguiScreen::MakeFont() {
  const float pixels = std::round(LetterHeight * View::PixelsPerUnit());
  if (pixels == _letterPixels) return;
  _letterPixels = pixels;
  ImGuiIO& io = ImGui::GetIO();
  io.Fonts->Clear();
  std::string file = Application::Current().resources().Read(FontFile);
  ImFontConfig config;
  // The bytes belong to the local string, so the atlas must not free them, and it has to be built
  // before this method returns.
  config.FontDataOwnedByAtlas = false;
  io.Fonts->AddFontFromMemoryTTF(file.data(), static_cast<int>(file.size()), pixels, &config);
  // Brings the letters back to 28 units: at 1.5 pixels to a unit they are made 42 pixels high and
  // shown at two thirds.
  io.FontGlobalScale = LetterHeight / pixels;

  unsigned char* colors = nullptr;
  PixelSize size;
  io.Fonts->GetTexDataAsRGBA32(&colors, &size.Width, &size.Height);
  Picture picture(size);
  std::memcpy(picture.Pixels().data(), colors, picture.Pixels().size_bytes());
  _letters = std::make_unique<PictureTexture>(size, [picture = std::move(picture)] { return picture; });
}

void ImguiScreen::ReadTouches() {
  ImGuiIO& io = ImGui::GetIO();
  const Platform& platform = Platform::Current();
  const auto touches = platform.Touches();
  const auto finger = std::ranges::find(touches, 0, &Touch::Id);
  io.MouseDown[0] = finger != touches.end() && !finger->IsOver();
  io.MouseWheel = platform.wheel().Movement.Y;
  // With neither finger nor wheel the old position stays, so a lifted finger lets go of the button
  // that it pressed.
  if (finger != touches.end()) {
    io.MousePos = ToScreen(finger->Position);
  } else if (io.MouseWheel != 0) {
    io.MousePos = ToScreen(platform.wheel().Position);
  }
}

void ImguiScreen::ReadKeys() {
  ImGuiIO& io = ImGui::GetIO();
  // A typed key counts as held for one frame only, as no release is ever reported.
  io.KeysDown[EraseKey] = io.KeysDown[SubmitKey] = false;
  for (const char character : Platform::Current().Typed()) {
    if (character == EditingKeys::Erase) io.KeysDown[EraseKey] = true;
    if (character == EditingKeys::Submit) io.KeysDown[SubmitKey] = true;
    if (character == EditingKeys::Paste)
      io.AddInputCharactersUTF8(Platform::Current().device().ClipboardText().c_str());
    if (character >= ' ') io.AddInputCharacter(static_cast<unsigned char>(character));
  }
}

}  // namespace Tools::Panels

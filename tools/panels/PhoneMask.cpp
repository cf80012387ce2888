/*
 * Draws a phone held sideways over the game's picture, with its notch and the zones to keep clear.
 * Draw changes the choices while the page is open, and Step paints from them in each frame, even
 * when it is closed. The measures are in the phone's pixels, and one scale fits them all to the
 * view.
 */
#include "tools/panels/PhoneMask.h"

#include <imgui.h>

#include <algorithm>

#include "engine/Drawing/View.h"
#include "engine/Platform/Platform.h"

namespace Tools::Panels {
namespace {

using Device = PhoneMask::Device;

// These, the names below and the enum must keep one order, since Draw turns a device into an index
// and back.
constexpr Device Devices[] = {Device::IPHONE_X, Device::IPHONE_XS_MAX};
constexpr const char* Names[] = {"iPhone X", "iPhone XS Max"};

constexpr ImU32 FrameColor = IM_COL32(12, 12, 16, 255);
constexpr ImU32 ZoneColor = IM_COL32(239, 99, 81, 90);
constexpr ImU32 MarginColor = IM_COL32(74, 168, 224, 90);
constexpr ImU32 ReferenceColor = IM_COL32(79, 192, 106, 90);
constexpr ImU32 HomeBarColor = IM_COL32(255, 255, 255, 230);

// Of both phones, in pixels.
constexpr float CornerRadius = 117;
constexpr float NotchDepth = 90;
constexpr float NotchLength = 627;
constexpr float SideZone = 132;
constexpr float HomeZone = 63;
constexpr float HomeBarLength = 627;
constexpr float HomeBarHeight = 15;

// Of an ordinary phone, to compare with.
constexpr float ReferenceShape = 16.0f / 9;

}  // namespace

Engine::PixelSize PhoneMask::MaskSize(Device device) {
  return device == Device::IPHONE_X ? Engine::PixelSize{1125, 2436} : Engine::PixelSize{1242, 2688};
}

std::optional<Device> PhoneMask::DeviceOfScreen(int width) {
  for (const Device device : Devices) {
    // Either side may match, so a screen held sideways is found too: 2436 gives the iPhone X, and
    // 1920 gives none.
    if (MaskSize(device).Width == width || MaskSize(device).Height == width) return device;
  }
  return {};
}

PhoneMask::PhoneMask() : _device(DeviceOfScreen(Engine::Platform::Current().ScreenSize().Width)) {}

void PhoneMask::Draw() {
  // 0 stands for no phone, so each device is its index plus one, and Draw takes the one off again
  // below.
  int choice = _device ? static_cast<int>(*_device) + 1 : 0;
  ImGui::RadioButton("No phone", &choice, 0);
  for (int index = 0; const char* name : Names) ImGui::RadioButton(name, &choice, ++index);
  _device = choice > 0 ? std::optional(Devices[choice - 1]) : std::nullopt;
  ImGui::Separator();
  ImGui::Checkbox("Notch on the right", &_hasNotchOnRight);
  ImGui::Checkbox("Frame", &_showsMask);
  ImGui::Checkbox("What to keep clear", &_showsZones);
  ImGui::Checkbox("Home bar", &_showsHomeBar);
  ImGui::Checkbox("An ordinary phone's picture", &_showsReferenceZone);
  ImGui::Checkbox("Margins", &_showsMargins);
  ImGui::SliderInt("Pixels", &_marginSize, 0, 400, "%d", ImGuiSliderFlags_AlwaysClamp);
}

void PhoneMask::Step() {
  if (!_device) return;
  // The mask is upright and the phone lies on its side, so the mask's width is taken as the
  // height: 1125 high and 2436 wide for the iPhone X.
  const auto [height, width] = MaskSize(*_device);
  const Engine::Vector2 screen = Engine::View::Size();
  // A window of another shape shows the whole phone in its middle.
  const float scale = std::min(screen.X / static_cast<float>(width), screen.Y / static_cast<float>(height));
  // In a view of 1218 by 750 the iPhone X gets the scale 0.5, fills the width and leaves 93.75
  // free above and below.
  const ImVec2 size{static_cast<float>(width) * scale, static_cast<float>(height) * scale};
  const ImVec2 from{(screen.X - size.x) / 2, (screen.Y - size.y) / 2};
  const ImVec2 to{from.x + size.x, from.y + size.y};
  ImDrawList& list = *ImGui::GetBackgroundDrawList();

  if (_showsZones) {
    list.AddRectFilled(from, {from.x + SideZone * scale, to.y}, ZoneColor);
    list.AddRectFilled({to.x - SideZone * scale, from.y}, to, ZoneColor);
    // Runs only between the side zones, as two translucent layers would show darker where they
    // met.
    list.AddRectFilled({from.x + SideZone * scale, to.y - HomeZone * scale}, {to.x - SideZone * scale, to.y},
                       ZoneColor);
  }
  if (_showsReferenceZone) {
    // A 16:9 picture as high as the phone, in its middle. For the iPhone X it is 2000 of 2436
    // pixels wide, which leaves 218 on each side.
    const float left = (screen.X - size.y * ReferenceShape) / 2;
    list.AddRectFilled({left, from.y}, {screen.X - left, to.y}, ReferenceColor);
  }
  if (_showsMargins) {
    const float margin = static_cast<float>(_marginSize) * scale;
    list.AddRectFilled(from, {from.x + margin, to.y}, MarginColor);
    list.AddRectFilled({to.x - margin, from.y}, to, MarginColor);
  }
  if (_showsHomeBar) {
    const float left = (screen.X - HomeBarLength * scale) / 2;
    const float bottom = to.y - 24 * scale;
    list.AddRectFilled({left, bottom - HomeBarHeight * scale}, {screen.X - left, bottom}, HomeBarColor,
                       HomeBarHeight * scale / 2);
  }
  // The frame comes last, so that it covers the ends of the zones.
  if (!_showsMask) return;
  const float notchTop = (screen.Y - NotchLength * scale) / 2;
  const float side = _hasNotchOnRight ? to.x - NotchDepth * scale : from.x;
  list.AddRectFilled({side, notchTop}, {side + NotchDepth * scale, screen.Y - notchTop}, FrameColor,
                     60 * scale,
                     _hasNotchOnRight ? ImDrawFlags_RoundCornersLeft : ImDrawFlags_RoundCornersRight);
  // A stroke whose inner edge is the phone's outline, and whose outer one lies beyond the screen's corners.
  const float stroke = CornerRadius * scale + std::max(from.x, from.y);
  // The library centers a stroke on its path. The path therefore lies half a stroke outside the
  // phone, and its radius grows by as much, which leaves the inner edge with the phone's own
  // corners.
  list.AddRect({from.x - stroke / 2, from.y - stroke / 2}, {to.x + stroke / 2, to.y + stroke / 2}, FrameColor,
               CornerRadius * scale + stroke / 2, 0, stroke);
}

}  // namespace Tools::Panels

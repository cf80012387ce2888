/*
 * Draws the boot picture from the time that Step has added up: the farm, a swaying logo and a bar
 * that fills with the clock.
 */
#include "game/Boot/BootScreen.h"

#include <algorithm>
#include <cmath>

#include "game/Setting/Language.h"

namespace Tovra {
namespace {

using namespace Engine;

// With these two the bar stands still for the first 0.3 seconds (0.05 * 6), is half full after 3
// and stays full from 6 on.
constexpr float ProgressBarMinFill = 0.05f;
constexpr float SecondsToFill = 6;

constexpr Vector2 LogoCenter{0, 316};
constexpr float LogoSway = 6;
constexpr Rect Track = Rect::Around({0, -462}, {920, 52});
constexpr Vector2 FillInset{7, 7};
constexpr Rect StatusArea = Rect::Around({0, -393}, {920, 52});
constexpr TextStyle StatusStyle{.Size = 42, .color = Color::FromRgb(0xfff7e6)};

}  // namespace

BootScreen::BootScreen(const Resources& resources) : _art(resources, "Boot", Quality::High) {
  _status.Build(Language::Lookup("preloader-time-sync", "Opening for business"), StatusStyle, StatusArea);
}

void BootScreen::Draw(DrawList& list) {
  DrawPicture(list);
  DrawProgress(list);
}

// There is nothing to load yet, so the bar goes by the clock.
float BootScreen::Progress() const { return std::clamp(_age / SecondsToFill, ProgressBarMinFill, 1.0f); }

void BootScreen::DrawPicture(DrawList& list) const {
  const Sprite& farm = _art.Get("Boot-Farm");
  // Only the width is matched. A view of 1500 over a farm 1000 wide scales it by 1.5, while a
  // narrower view leaves it at its own size.
  const float cover = std::max(list.View().Width() / farm.Size.X, 1.0f);
  DrawSprite(list, farm, Rect::Around({}, farm.Size * cover));

  const Sprite& logo = _art.Get("Boot-Logo");
  // One full sway takes pi seconds, a little over three.
  DrawSprite(list, logo, Rect::Around(LogoCenter + Vector2{0, LogoSway * std::sin(_age * 2)}, logo.Size));
}

void BootScreen::DrawProgress(DrawList& list) const {
  // The track less 7 on each side, so 906 by 38. At half progress the fill is 453 wide.
  const Rect groove{Track.Min + FillInset, Track.Max - FillInset};
  DrawSlicedSprite(list, _art.Get("Boot-Bar-Track"), Track);
  DrawSlicedSprite(list, _art.Get("Boot-Bar-Fill"), groove.PartAt({{0, 0}, {Progress(), 1}}));
  _status.Draw(list);
}

}  // namespace Tovra

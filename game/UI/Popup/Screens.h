#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Tovra {

// What a screen is opened for. Each screen says which of these it reads.
struct ScreenRequest {
  int PlotIndex = -1;
  std::string Key{};
  double Number = 0;
  // Where the player came from, for analytics.
  std::string Source{};
  std::string Title{};
  std::string Text{};
  // Called with the key of what the player chose. Whoever passes it sees to it that it may outlive them.
  std::function<void(std::string_view key)> OnChosen{};
};

// Reaches screens by the names of their classes, so that no feature includes another's. A name that is
// neither a screen's nor listed in ScreensToCome is reported.
namespace Screens {

bool Exists(std::string_view name);
// Builds it now if that was left for later. Whoever reaches for a screen causes this by itself.
void Prepare(std::string_view name);
bool IsVisible(std::string_view name);
bool IsAnyVisible();

// False when there is no such screen.
bool Show(std::string_view name, const ScreenRequest& request = {});
// Leaves alone one that is hidden or missing.
void Hide(std::string_view name);
void HideAll();

}  // namespace Screens
}  // namespace Tovra

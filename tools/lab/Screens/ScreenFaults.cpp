#include "tools/lab/Screens/ScreenFaults.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "engine/Drawing/View.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/TextField.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Search.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tools::Lab {
namespace {

using namespace Engine;

// In units, for the tails of letters.
constexpr float Leeway = 6;
// What can be read on a phone that is held as far away as a hand holds it.
constexpr float SmallestSize = 22;
constexpr float Rounding = 0.05f;

bool Holds(const Rect& outer, const Rect& inner, float leeway) {
  return outer.Inset({-leeway, -leeway, -leeway, -leeway}).Intersection(inner) == inner;
}

}  // namespace

std::vector<std::string> ScreenFaults::All() const {
  std::vector<std::string> all(_faults.begin(), _faults.end());
  for (const auto& [path, small] : _smallTexts) {
    std::string text = small.Text;
    std::ranges::replace(text, '\n', ' ');
    char size[16];
    std::snprintf(size, sizeof size, "%.1f", small.Size);
    all.push_back(path + ": \"" + text + "\" is drawn at " + size + " units");
  }
  return all;
}

void ScreenFaults::LookFor(const Tovra::Popup& screen) {
  const Rect pixels = Platform::Current().SafeArea();
  const Rect safeArea{View::PixelToWorld(pixels.Min), View::PixelToWorld(pixels.Max)};
  // A cut-out may well shrink a frame on a tablet: there a unit is twice as large as on a phone.
  const PixelSize screenSize = Platform::Current().ScreenSize();
  const bool hasCutOut = pixels.Size() != Vector2{float(screenSize.Width), float(screenSize.Height)};
  const bool mayBeSmall = hasCutOut && View::Band() == AspectBand::Tablet;
  for (const Ref<Label>& label : FindAllBelow<Label>(screen.Object())) {
    if (label->Text().empty()) continue;
    const Rect& area = label->transform().Area();
    if (!area.IsEmpty() && !Holds(area, label->Bounds(), Leeway))
      Note(label->Object().Path() + ": the text leaves its place");
    if (!mayBeSmall) MeasureLetters(*label);
  }
  if (screen.Frame() && !Holds(safeArea, screen.Frame()->transform().WorldBounds(), 1))
    Note(screen.Object().Path() + ": the frame leaves the safe area");
}

// As they are seen: after shrinking into their place, and with the scale of all that stands above. Whoever
// writes something himself knows what it says, and rather sees all of it.
void ScreenFaults::MeasureLetters(const Label& label) {
  if (FindAbove<TextField>(label.Object())) return;
  const Matrix& world = label.transform().World();
  const float size = label.DrawnFontSize() * std::hypot(world.Up.X, world.Up.Y);
  if (size <= 0 || size >= SmallestSize - Rounding) return;
  const auto [small, isNew] = _smallTexts.try_emplace(label.Object().Path(), SmallText{size, label.Text()});
  if (!isNew && size < small->second.Size) small->second = {size, label.Text()};
}

}  // namespace Tools::Lab

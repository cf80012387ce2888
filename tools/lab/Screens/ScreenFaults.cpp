#include "tools/lab/Screens/ScreenFaults.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <optional>
#include <span>
#include <stdexcept>

#include "engine/Drawing/Cover.h"
#include "engine/Drawing/FadeGroup.h"
#include "engine/Drawing/RectMask.h"
#include "engine/Drawing/View.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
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

bool IsFaded(const Drawable& drawable) {
  for (const SceneObject* next = &drawable.Object(); next; next = next->Parent().Get()) {
    const Ref<FadeGroup> group = FindRunning<FadeGroup>(*next);
    if (group && group->Alpha() <= 0) return true;
  }
  return drawable.Alpha() <= 0;
}

// As they are drawn.
std::vector<const Drawable*> AllSeen(SceneObject& screen) {
  std::vector<const Drawable*> seen;
  for (const Ref<Drawable>& drawable : FindAllBelow<Drawable>(screen)) {
    if (drawable->IsRunning() && !IsFaded(*drawable)) seen.push_back(drawable.Get());
  }
  std::ranges::stable_sort(seen, {}, &Drawable::Key);
  return seen;
}

// What the masks above leave of it.
Rect ShownPart(const Drawable& drawable) {
  Rect part = drawable.WorldBounds();
  for (const SceneObject* next = &drawable.Object(); next; next = next->Parent().Get()) {
    const Ref<RectMask> mask = FindRunning<RectMask>(*next);
    if (mask && drawable.IsMaskable()) part = part.Intersection(mask->transform().WorldBounds());
  }
  return part;
}

// A panel, a button or the paper of a window. Their sprites are sliced, while those of icons and glows,
// through which a text may shine, are not.
bool IsPlate(const Drawable& drawable) {
  const auto* image = dynamic_cast<const Image*>(&drawable);
  const Sprite* sprite = image ? image->ShownSprite() : nullptr;
  return sprite && sprite->Border != Edges{};
}

// What the text should keep to and does not: the plate that it stands on, a mask or the screen. A list brings
// back by scrolling what lies beyond its ends.
std::optional<std::string> LeftBy(const Label& label) {
  Rect letters = label.WorldBounds();
  const auto leaves = [&letters](const Rect& holder) { return !Holds(holder, letters, Leeway); };
  bool hasPlate = false;
  for (const SceneObject* next = &label.Object(); next; next = next->Parent().Get()) {
    if (const Ref<ScrollView> view = FindOn<ScrollView>(*next)) {
      const Vector2 middle = view->transform().WorldBounds().Center();
      if (view->IsHorizontal()) letters.Min.X = letters.Max.X = middle.X;
      if (view->IsVertical()) letters.Min.Y = letters.Max.Y = middle.Y;
    }
    const Ref<RectMask> mask = FindRunning<RectMask>(*next);
    if (mask && label.IsMaskable() && leaves(mask->transform().WorldBounds())) return next->Name();
    const Ref<Image> image = FindRunning<Image>(*next);
    if (hasPlate || !image || !IsPlate(*image)) continue;
    hasPlate = true;
    const Ref<Cover> paper = FindRunning<Cover>(*next);
    if (leaves(paper ? paper->Area() : image->WorldBounds())) return next->Name();
  }
  if (!Holds(View::SafeArea(), letters, 0)) return "the screen";
  return std::nullopt;
}

// What lies on a part of the text. What lies on all of it stands in its place, and a window that has opened
// over it is to be read first. A frame around it lets touches through.
const Drawable* CoverOf(const Label& label, std::span<const Drawable* const> later) {
  const Rect letters = ShownPart(label);
  const Drawable* cover = nullptr;
  for (const Drawable* drawable : later) {
    if (!drawable->TakesTouches || drawable->Alpha() < 1 || !IsPlate(*drawable)) continue;
    const Rect plate = ShownPart(*drawable);
    if (Holds(plate, letters, Leeway)) return nullptr;
    const Vector2 hidden = letters.Intersection(plate).Size();
    const Ref<Cover> window = FindAbove<Cover>(drawable->Object());
    if (hidden.X > Leeway && hidden.Y > Leeway && (!window || label.Object().IsWithin(window->Object())))
      cover = drawable;
  }
  return cover;
}

}  // namespace

void ScreenFaults::Report() const {
  const std::vector<std::string> faults = All();
  for (const std::string& fault : faults) std::printf("%s\n", fault.c_str());
  if (!faults.empty())
    throw std::runtime_error("some screens do not hold what they show, or hide it in small letters");
}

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
  const std::vector<const Drawable*> seen = AllSeen(screen.Object());
  for (std::size_t index = 0; index < seen.size(); index++) {
    const auto* label = dynamic_cast<const Label*>(seen[index]);
    if (!label || label->Text().empty()) continue;
    const std::string text = label->Object().Path() + ": \"" + label->Text() + '"';
    if (const auto holder = LeftBy(*label)) Note(text + " leaves " + *holder);
    if (const Drawable* cover = CoverOf(*label, std::span(seen).subspan(index + 1)))
      Note(text + " lies partly below " + cover->Object().Path());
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

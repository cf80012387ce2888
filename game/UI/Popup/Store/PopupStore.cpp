#include "game/UI/Popup/Store/PopupStore.h"

#include <algorithm>

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/UI/Popup/Store/StoreSectionController.h"
#include "game/Util/ScrollRectExtensions.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistration<PopupStore> RegisteredPopupStore;

constexpr float WalkSeconds = 0.45f;
// In units, so that no tab stands on the border between two sections.
constexpr float InsideSection = 8;

}  // namespace

void PopupStore::Open(const ScreenRequest& request) {
  ShowSection(ParseEnum<PopupStoreTabs>(request.Key).value_or(PopupStoreTabs::Home));
}

void PopupStore::ShowSection(PopupStoreTabs tab) {
  if (tab == PopupStoreTabs::Resources) tab = PopupStoreTabs::Boosts;
  const float seconds = IsVisible() ? WalkSeconds : 0;
  if (!IsVisible()) Show();
  // One with nothing to sell leaves the player at the entrance, or where he was.
  const auto section = std::ranges::find(_sections, EnumName(tab), [](const auto& at) { return at->Id(); });
  if (section == _sections.end() || !(*section)->Object().IsActive()) return;
  AfterLayout(Showing(), [this, section = *section, seconds] { ScrollTo(*section, seconds); });
}

void PopupStore::Created() {
  // Before the tab bar, which starts later, looks where the detector is.
  _page->OnValueChanged.Subscribe(*this, &PopupStore::MoveDetector);
}

void PopupStore::OnBeforeShow() {
  for (const Ref<StoreSectionController>& section : _sections) {
    const auto tab = std::ranges::find(_tabs, section->Id(), [](const auto& at) { return at->TabId; });
    section->Open(*tab);
  }
  _page->SetNormalizedPosition({0, 0});
  GameEvents::Trigger_ShopOpened();
}

void PopupStore::OnHide() {
  for (const Ref<StoreSectionController>& section : _sections) section->Close();
  GameEvents::Trigger_ShopClosed();
}

void PopupStore::StepWhileVisible() {
  for (const Ref<StoreSectionController>& section : _sections) section->StepShowing();
}

void PopupStore::Fields(FieldList& f) {
  Popup::Fields(f);
  f("Page", _page);
  f("Detector", _detector);
  f("TabBar", _tabBar);
  f("Tabs", _tabs);
  f("Sections", _sections);
  f("TabClicked", &PopupStore::TabClicked);
}

void PopupStore::TabClicked(const std::string& id) {
  if (const auto tab = ParseEnum<PopupStoreTabs>(id)) ShowSection(*tab);
}

// It walks through the view as the page passes, from one end to the other, so that every section has its
// turn, even one at an end that is narrower than half the screen.
void PopupStore::MoveDetector(Vector2 position) {
  _detector->transform().SetAnchoredPosition({position.X * _page->transform().Size().X, 0});
}

void PopupStore::ScrollTo(const StoreSectionController& section, float seconds) {
  const float position = PositionFor(section);
  if (seconds > 0) {
    ScrollRectExtensions::ScrollTo(_page, Axis::Horizontal, position, seconds);
  } else {
    _page->SetNormalizedPosition({position, 0});
    _tabBar->SelectTab(section.Id(), true);
  }
}

// In the middle, or from its beginning if it is wider than the view; but never so that another's tab is
// selected.
float PopupStore::PositionFor(const StoreSectionController& section) const {
  const Transform& content = _page->Content()->transform();
  const Rect place = ScrollRectExtensions::TransformBoundsTo(&section.Object(), content);
  const float first = content.Area().ShareOf({place.Min.X + InsideSection, 0}).X;
  const float last = content.Area().ShareOf({place.Max.X - InsideSection, 0}).X;
  const float centred = ScrollRectExtensions::NormalizedXForElement(_page, &section.CenterObject());
  const float beginning = ScrollRectExtensions::NormalizeScrollDistance(*_page, Axis::Horizontal,
                                                                        place.Min.X - content.Area().Min.X);
  return std::clamp(std::min(centred, beginning), first, std::max(first, last));
}

}  // namespace Tovra

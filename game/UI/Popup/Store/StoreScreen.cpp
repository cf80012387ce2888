#include "game/UI/Popup/Store/StoreScreen.h"

#include <algorithm>

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Store/StoreSectionController.h"
#include "game/Util/ScrollRectExtensions.h"

using namespace Engine;

namespace Tovra {
namespace {

constexpr float WalkSeconds = 0.45f;
// In units, so that no tab stands on the border between two sections.
constexpr float InsideSection = 8;

}  // namespace

void StoreScreen::Open(const ScreenRequest& request) {
  _source = request.Source;
  ShowSection(ParseEnum<PopupStoreTabs>(request.Key).value_or(PopupStoreTabs::Home));
}

void StoreScreen::ShowSection(PopupStoreTabs tab) {
  const float seconds = IsVisible() ? WalkSeconds : 0;
  if (!IsVisible()) Show();
  // What its goods have opened above it would hide the section.
  PopupController::Instance()->HideUntilPopup(*this);
  GoTo(EnumName(SectionFor(tab)), seconds);
}

void StoreScreen::Created() {
  // Before the tab bar, which starts later, looks where the detector is.
  _page->OnValueChanged.Subscribe(*this, &StoreScreen::MoveDetector);
}

void StoreScreen::OnBeforeShow() {
  for (const Ref<StoreSectionController>& section : _sections) {
    const auto tab = std::ranges::find(_tabs, section->Id(), [](const auto& at) { return at->TabId; });
    section->Open(*tab);
  }
  _page->SetNormalizedPosition({0, 0});
  // A phone may be unfolded, and a window drawn wider.
  KeepFresh([this] { StayInSection(); }, {[this] { return _page->transform().Size().X; }});
  GameEvents::Trigger_ShopOpened();
  AnalyticsManager::SendStoreView();
}

void StoreScreen::OnHide() {
  _source.clear();
  for (const Ref<StoreSectionController>& section : _sections) section->Close();
  GameEvents::Trigger_ShopClosed();
}

void StoreScreen::StepWhileVisible() {
  for (const Ref<StoreSectionController>& section : _sections) section->StepShowing();
}

void StoreScreen::Fields(FieldList& f) {
  Popup::Fields(f);
  f("Page", _page);
  f("Detector", _detector);
  f("TabBar", _tabBar);
  f("Tabs", _tabs);
  f("Sections", _sections);
  f("TabClicked", &StoreScreen::TabClicked);
}

void StoreScreen::TabClicked(const std::string& id) {
  if (const auto tab = ParseEnum<PopupStoreTabs>(id)) ShowSection(*tab);
}

// In the middle of the view, but ahead of it towards the page's ends, so that even a section that is narrower
// than half the view has its turn there.
void StoreScreen::MoveDetector(Vector2 position) {
  const float half = _page->transform().Size().X / 2;
  const float scrolled = position.X * HiddenWidth();
  const float ahead = std::min(scrolled - half, 0.0f) + std::max(half - (HiddenWidth() - scrolled), 0.0f);
  _detector->transform().SetAnchoredPosition({ahead, 0});
}

void StoreScreen::StayInSection() {
  const auto tab = std::ranges::find(_tabs, ScrollTabButton::States::Selected,
                                     [](const auto& button) { return button->CurrentState; });
  if (IsVisible() && tab != _tabs.end()) GoTo((*tab)->TabId, 0);
}

// A section with nothing to sell leaves the player at the entrance, or where he was.
void StoreScreen::GoTo(std::string_view id, float seconds) {
  const auto section = std::ranges::find(_sections, id, [](const auto& each) { return each->Id(); });
  if (section == _sections.end() || !(*section)->Object().IsActive()) return;
  // The first visit fits the page beside a notch before it is laid out, and stays in the selected section.
  if (seconds <= 0) _tabBar->SelectTab(id, true);
  AfterLayout(Showing(), [this, section = *section, seconds] { ScrollTo(*section, seconds); });
}

void StoreScreen::ScrollTo(const StoreSectionController& section, float seconds) {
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
float StoreScreen::PositionFor(const StoreSectionController& section) const {
  const Transform& content = _page->Content()->transform();
  const float start = content.Area().Min.X;
  const Rect place = ScrollRectExtensions::TransformBoundsTo(&section.Object(), content);
  const float centre = ScrollRectExtensions::TransformBoundsTo(&section.CenterObject(), content).Center().X;
  const float wanted = std::min(centre - _page->transform().Size().X / 2, place.Min.X) - start;
  const float first = ScrolledFor(place.Min.X + InsideSection - start);
  const float last = ScrolledFor(place.Max.X - InsideSection - start);
  return std::clamp(wanted, first, std::max(first, last)) / HiddenWidth();
}

// How far the page has to go for the detector to reach a point of it.
float StoreScreen::ScrolledFor(float point) const {
  const float view = _page->transform().Size().X;
  const float left = HiddenWidth() + view - point;
  return point < view ? point / 2 : left < view ? HiddenWidth() - left / 2 : point - view / 2;
}

float StoreScreen::HiddenWidth() const {
  return std::max(_page->Content()->transform().Size().X - _page->transform().Size().X, 1.0f);
}

}  // namespace Tovra

/*
 * Keeps a row of tabs in step with a long scrolled page. A scroll change asks which section lies
 * under the centre of the detector, and one that is not selected yet goes to SelectTab, which
 * marks the tabs, remembers the chosen one and sends the highlight there. A click does not select
 * by itself: it hands the tab's id to the bound action.
 */
#include "game/UI/Widgets/ScrollTabController.h"

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "engine/Tweens/Tweens.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"

namespace Tovra {

using namespace Engine;

namespace {

const ComponentRegistration<ScrollTabController> RegisteredScrollTabController;
const ComponentRegistration<ScrollTabButton> RegisteredScrollTabButton;

constexpr float SlideSeconds = 0.25f;

}  // namespace

void ScrollTabButton::Initialize(std::string_view id) {
  TabId = id;
  HidePip();
}

void ScrollTabButton::ShowPip() { _pip->SetActive(true); }

void ScrollTabButton::HidePip() { _pip->SetActive(false); }

void ScrollTabButton::Refresh() {
  _labelToggle->Show(CurrentState == States::Selected ? "Selected" : "Unselected");
}

void ScrollTabButton::OnClick() {
  SoundManager::Play("UI-Button");
  _clickAction.Invoke(TabId);
}

void ScrollTabButton::Fields(FieldList& f) {
  f("TabId", TabId);
  f("pip", _pip);
  f("LabelToggle", _labelToggle);
  f("ClickAction", _clickAction);
  f("OnClick", &ScrollTabButton::OnClick);
}

std::optional<std::string_view> ScrollTabController::DetectVisibleSection() const {
  const Vector2 point = _contentDetector->transform().WorldBounds().Center();
  const SceneObject& content = *_scrollRect->Content();
  // The first active child that contains the point decides: if it has no section, the answer is
  // none, even when a later child lies there too.
  for (int index = 0; index < content.ChildCount(); index++) {
    const SceneObject& child = content.Child(index);
    if (!child.IsActive() || !child.transform().WorldBounds().Contains(point)) continue;
    if (const Ref<IScrollSection> section = FindOn<IScrollSection>(child)) return section->Id();
    break;
  }
  return std::nullopt;
}

void ScrollTabController::SelectTab(std::string_view tabId, bool instant) {
  using enum ScrollTabButton::States;
  // An id that no tab has leaves all of them unselected and the highlight where it was.
  _selected = nullptr;
  for (const Ref<ScrollTabButton>& tab : FindAllBelow<ScrollTabButton>(Object(), Among::All)) {
    tab->CurrentState = tab->TabId == tabId ? Selected : Unselected;
    tab->Refresh();
    if (tab->CurrentState == Selected) _selected = tab;
  }
  if (_selected) Highlight(*_selected, instant);
}

void ScrollTabController::Started() {
  _scrollRect->OnValueChanged.Subscribe(*this, &ScrollTabController::OnScrollChanged);
  // Highlight reads places and sizes, so the layout is settled before the first tab is selected. A
  // tab that was selected earlier is kept.
  RebuildNow(Object());
  if (const Ref<ScrollTabButton> tab = _selected ? _selected : FindBelow<ScrollTabButton>(Object())) {
    SelectTab(tab->TabId, true);
  }
}

void ScrollTabController::Fields(FieldList& f) {
  f("contentDetector", _contentDetector);
  f("scrollRect", _scrollRect);
  f("selectImage", _selectImage);
}

void ScrollTabController::OnScrollChanged() {
  const std::optional<std::string_view> id = DetectVisibleSection();
  // Without this test each scroll event would start the slide anew.
  if (id && !(_selected && _selected->TabId == *id)) SelectTab(*id, false);
}

void ScrollTabController::Highlight(const ScrollTabButton& tab, bool instant) {
  const auto placeOf = [this](const SceneObject& object) {
    return object.transform().Within(transform()).Origin;
  };
  // Both places are measured from the controller, so their difference is the tab's place within
  // the image's parent: 300 less 100 gives 200.
  const Vector2 place = placeOf(tab.Object()) - placeOf(*_selectImage->Parent());
  // An older slide would go on moving the image, even after an instant placement.
  _slide.Kill();
  _selectImage->transform().SetSize(tab.transform().Size());
  if (instant) return _selectImage->transform().SetPosition(place);
  _slide = TweenPosition(_selectImage, place, SlideSeconds);
}

}  // namespace Tovra

#include "tools/lab/Touches/Controls.h"

#include "engine/Drawing/DrawOrder.h"
#include "engine/Drawing/Drawable.h"
#include "engine/Drawing/View.h"
#include "engine/Input/BoxCollider.h"
#include "engine/Input/Delivery.h"
#include "engine/Input/EventSystem.h"
#include "engine/Interface/Button.h"
#include "game/Gameplay/ActionMarkerInScene.h"
#include "game/Gameplay/GameScene.h"
#include "game/Input/TouchController.h"
#include "game/Input/TouchableObject.h"
#include "game/UI/Popup/Screens.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

bool AnswersAt(const SceneObject& object, Vector2 place) {
  if (!View::Area().Contains(place)) return false;
  const auto hit = EventSystem::Current().TopmostAt(View::WorldToPixel(place));
  if (Delivery::Handles<ClickHandler>(object)) {
    const auto button = FindOn<Button>(object);
    return (!button || button->IsInteractable()) && Delivery::FindTarget<ClickHandler>(hit).Get() == &object;
  }
  const auto touched = hit || Screens::IsAnyVisible() ? nullptr : TouchController::GetTouchedObject(place);
  return touched && &touched->Object() == &object;
}

std::string NameOf(const SceneObject& object) {
  const SceneObject* outer = &object;
  // Directly below the root stand the floor, the HUD and what holds the screens.
  while (outer->Parent() && outer->Parent()->Parent() && outer->Parent()->Parent()->Parent())
    outer = outer->Parent().Get();
  const std::string parent = object.Parent() ? object.Parent()->Name() + '/' : "";
  return outer->Name() + "/../" + parent + object.Name();
}

}  // namespace

std::vector<Control> FindControls(SceneObject& branch) {
  std::vector<Control> controls;
  AnyBelow(branch, Among::Active, [&](const SceneObject& object) {
    const bool isTouchable{FindOn<TouchableObject>(object)};
    if (!isTouchable && !Delivery::Handles<ClickHandler>(object)) return false;
    const auto box = isTouchable ? FindOn<BoxCollider>(object) : nullptr;
    const Vector2 place = (box ? box->WorldBounds() : object.transform().WorldBounds()).Center();
    if (AnswersAt(object, place)) controls.push_back({NameOf(object), place});
    return false;
  });
  return controls;
}

bool IsFloorOpen() {
  std::vector<Ref<Drawable>> hits;
  for (const float x : {-0.2f, 0.0f, 0.2f}) {
    DrawOrder::Current().FindHits(View::Center() + Vector2{x * View::Size().X, 0}, hits);
    if (hits.empty() || hits.front()->Key().Layer <= SortingLayer::Named("UI [World]")) return true;
  }
  return false;
}

Ref<SceneObject> FindMarkedControl() {
  Ref<SceneObject> marked;
  AnyBelow(GameScene::Instance()->Object(), Among::Active, [&](SceneObject& object) {
    if (ActionMarkerInScene::IsShownAt(object)) marked = object;
    return static_cast<bool>(marked);
  });
  return marked;
}

}  // namespace Tools::Lab

/*
 * Keeps one figure under its object and swaps it when the outfit changes. Celebrate acts on the
 * figure standing there, and does nothing without one or without its animator.
 */
#include "game/UI/Popup/Managers/ManagerPortrait.h"

#include "engine/Clips/Animator.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Skins/AssetManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ManagerPortrait> RegisteredManagerPortrait;

}  // namespace

void ManagerPortrait::Show(const ManagerSetting& manager) {
  // Stores the new name and compares the old one in a single step, so showing the same outfit
  // again leaves its figure standing.
  if (std::exchange(_outfitName, manager.PrefabName) == manager.PrefabName) return;
  if (_figure) _figure->Destroy();
  if (const auto outfit = AssetManager::FindPrefab(_outfitName))
    _figure = &Engine::Instantiate(*outfit, Object());
}

void ManagerPortrait::Celebrate() {
  if (const auto animator = _figure ? Engine::FindOn<Engine::Animator>(*_figure) : nullptr)
    animator->SetTrigger("Celebrate");
}

}  // namespace Tovra

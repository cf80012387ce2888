/*
 * Fills a queue with copies of Preset, hands them out and takes them back. Pull and Put both call
 * FillOnce first, so the pool works even when it is used before Started. Copies are made as
 * children of the pool's object, and DeactivateWhenNotInUse decides whether a waiting one is
 * inactive or parked at OffScreenPosition.
 */
#include "game/Util/PoolManager.h"

#include "engine/Core/Log.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PoolManager> RegisteredPoolManager;

namespace {

void Tell(const std::string& line) { Log::Write(Log::Level::Information, line); }

}  // namespace

Ref<SceneObject> PoolManager::Pull() {
  FillOnce();
  const int waiting = _poolCollection.Count();
  if (waiting == 0 && !ExtendPool) {
    if (Verbose)
      Tell("Failed to pull object from Pool: " + Object().Name() + ", pool empty and not extended");
    return nullptr;
  }
  // The raised PoolSize also numbers the new copy: after a PoolSize of 3, its name ends in 4.
  if (waiting == 0) Generate(++PoolSize);
  if (Verbose) {
    Tell("Pulled " + Preset->Name() + " from Pool: " + Object().Name() +
         (waiting > 0 ? ", count: " + std::to_string(waiting) : ", EXTENDED: " + std::to_string(PoolSize)));
  }
  const Ref<SceneObject> copy = _poolCollection.Take();
  // Only the active state is restored; a parked copy stays off screen until the caller moves it.
  if (copy && DeactivateWhenNotInUse) copy->SetActive(true);
  return copy;
}

void PoolManager::Put(Ref<SceneObject> copy) {
  FillOnce();
  if (!_poolCollection.Add(copy)) return;
  if (Verbose) Tell("Put " + copy->Name() + " in Pool: " + Object().Name());
  if (DeactivateWhenNotInUse) copy->SetActive(false);
  // Checked again, because code that runs on deactivation may have destroyed the copy.
  if (copy && ResetParentOnDeactivate) copy->SetParent(Container());
  if (copy && !DeactivateWhenNotInUse) copy->transform().SetWorldPosition(OffScreenPosition);
}

void PoolManager::Fields(FieldList& f) {
  f("verbose", Verbose);
  f("extendPool", ExtendPool);
  f("poolSize", PoolSize);
  f("preset", Preset);
  f("deactivateWhenNotInUse", DeactivateWhenNotInUse);
  f("resetParentOnDeactivate", ResetParentOnDeactivate);
  f("offScreenPosition", OffScreenPosition);
}

void PoolManager::FillOnce() {
  // The flag is set before the loop, so a call that comes back here while copies are being made
  // does not fill the pool twice.
  if (std::exchange(_isFilled, true)) return;
  for (int number = 1; number <= PoolSize; number++) Generate(number);
}

void PoolManager::Generate(int number) {
  std::unique_ptr<SceneObject> made = Copy(*Preset);
  made->SetName(Preset->Name() + std::to_string(number));
  made->SetActive(!DeactivateWhenNotInUse);
  SceneObject& copy = Container().Adopt(std::move(made));
  if (!DeactivateWhenNotInUse) copy.transform().SetWorldPosition(OffScreenPosition);
  _poolCollection.Add(copy);
  if (Verbose) Tell("Generated " + copy.Name() + " for Pool: " + Object().Name());
}

}  // namespace Tovra

/*
 * Fills a slot with one skin at a time, made from the asset catalogue. A new skin takes the old
 * one's place only after it has loaded and passed the check, so a failed load leaves the former
 * skin standing.
 */
#include "game/Managers/Skins/SkinSlot.h"

#include "engine/Core/Guarded.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/SceneObject.h"

namespace Tovra {

Engine::Ref<Engine::SceneObject> SkinSlot::Skin() const {
  return _current ? _current->Result : Engine::Ref<Engine::SceneObject>();
}

Engine::Routine<> SkinSlot::Load(std::string key, Engine::SceneObject& parent,
                                 AddressableLoadProgressReport::Callback report) {
  // Numbers the loads. If load 2 starts while load 1 still waits, load 1 later finds 1 against 2
  // and gives up its own result.
  const int load = ++_lastLoad;
  // A listener's failure must not leave the load half done.
  const auto tell = [&report](const AddressableLoadProgressReport& progress) {
    if (report) Engine::Guarded("Report of a skin's load", [&] { report(progress); });
  };

  auto search = AssetCatalogue::Current().Find(key, _label);
  const std::optional<AssetCatalogue::Entry> entry = co_await search;
  Engine::Ptr<AssetCatalogue::Instantiation> made;
  if (entry) made = AssetCatalogue::Current().Instantiate(*entry, parent);
  const std::int64_t size = made ? made->DownloadSizeBytes : 0;
  while (made && !made->IsDone) {
    tell({.Progress = made->PercentComplete, .DownloadSizeBytes = size});
    co_await Engine::NextFrame();
  }

  const bool isWanted = load == _lastLoad;
  const bool succeeded = isWanted && made && made->Result && _isSkin(*made->Result);
  // Noted for a failed load too, but not for an outdated one.
  if (isWanted) _lastEnded = load;
  // On success this is the former skin, otherwise whatever the failed or outdated load has made.
  const auto unused = succeeded ? std::exchange(_current, made) : made;
  tell({.Completed = true, .HasError = !succeeded, .Progress = 1, .DownloadSizeBytes = size});
  if (unused) AssetCatalogue::Current().Release(*unused);
}

void SkinSlot::Release() {
  if (const auto held = std::exchange(_current, {})) AssetCatalogue::Current().Release(*held);
}

}  // namespace Tovra

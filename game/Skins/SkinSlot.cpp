/*
 * Loads a skin by trying keys in turn and swaps it in for the current one. Each load takes a
 * number from _lastLoad, and a load whose number is no longer the latest gives up what it made.
 * The old skin stays in _current until a new one has passed the test.
 */
#include "game/Skins/SkinSlot.h"

#include "engine/Core/Guarded.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/SceneObject.h"

namespace Tovra {

Engine::Ref<Engine::SceneObject> SkinSlot::Skin() const {
  return _current ? _current->Result : Engine::Ref<Engine::SceneObject>();
}

Engine::Routine<> SkinSlot::Load(std::vector<std::string> keys, Engine::SceneObject& parent,
                                 AddressableLoadProgressReport::Callback report) {
  const int load = ++_lastLoad;
  // A listener's failure must not leave the load half done.
  const auto tell = [&report](const AddressableLoadProgressReport& progress) {
    if (report) Engine::Guarded("Report of a skin's load", [&] { report(progress); });
  };

  Engine::Ptr<AssetCatalogue::Instantiation> made;
  std::int64_t size = 0;
  bool isStandIn = false;
  for (const std::string& key : keys) {
    std::optional<AssetCatalogue::Entry> entry = AssetCatalogue::Entry{key, _label};
    // The built-in key skips the search, so its entry is made from the key and the label alone.
    if (key != BuiltIn) {
      auto search = AssetCatalogue::Current().Find(key, _label);
      entry = co_await search;
    }
    if (entry) made = AssetCatalogue::Current().Instantiate(*entry, parent);
    // Adds up over the keys tried, so a failed first key still counts in the reported size.
    if (made) size += made->DownloadSizeBytes;
    while (made && !made->IsDone) {
      tell({.Progress = made->PercentComplete, .DownloadSizeBytes = size});
      co_await Engine::NextFrame();
    }
    // If load 2 starts while load 1 waits, load 1 finds 1 != 2 here, releases its object and ends
    // with an error.
    if (load == _lastLoad && made && made->Result && _isSkin(*made->Result)) break;
    if (made) AssetCatalogue::Current().Release(*std::exchange(made, {}));
    if (load != _lastLoad) break;
    isStandIn = true;
  }

  const bool succeeded = static_cast<bool>(made);
  // An outdated load leaves this alone, so IsLoading stays true until the newest one ends.
  if (load == _lastLoad) _lastEnded = load;
  // On success this is the skin just replaced. On failure nothing is left in it, as the loop has
  // released each rejected object.
  const auto previous = succeeded ? std::exchange(_current, made) : made;
  tell({.Completed = true,
        .HasError = !succeeded,
        .Progress = 1,
        .DownloadSizeBytes = size,
        .IsStandIn = succeeded && isStandIn});
  if (previous) AssetCatalogue::Current().Release(*previous);
}

void SkinSlot::Release() {
  if (const auto held = std::exchange(_current, {})) AssetCatalogue::Current().Release(*held);
}

}  // namespace Tovra

#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Skins/AddressableLoadProgressReport.h"
#include "game/Skins/AssetCatalogue.h"

namespace Tovra {

// Holds the one skin of a kind that exists at a time. Of several loads only the last one asked for can
// replace it, whichever ends first; the others end with an error.
class SkinSlot {
 public:
  using Test = bool (*)(Engine::SceneObject&);

  // The key of the skin that needs no catalogue.
  static constexpr std::string_view BuiltIn = "Built-in";

  SkinSlot(std::string_view label, Test isSkin) : _label(label), _isSkin(isSkin) {}

  Engine::Ref<Engine::SceneObject> Skin() const;
  bool IsLoading() const { return _lastLoad != _lastEnded; }

  // Takes the first of the keys that yields a skin. Reports once a frame, and exactly once that it has
  // completed. The skin before is released after that, and stays when the load fails. The routine is for the
  // component that owns the slot.
  Engine::Routine<> Load(std::vector<std::string> keys, Engine::SceneObject& parent,
                         AddressableLoadProgressReport::Callback report);
  // No load that is under way will replace the skin.
  void Keep() { _lastEnded = ++_lastLoad; }
  void Release();

 private:
  std::string _label;
  Test _isSkin;
  Engine::Ptr<AssetCatalogue::Instantiation> _current;
  int _lastLoad = 0;
  int _lastEnded = 0;
};

}  // namespace Tovra

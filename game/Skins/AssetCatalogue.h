#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/Core/Ref.h"
#include "engine/Records/Ptr.h"
#include "engine/Routines/Routine.h"

namespace Tovra {

// The art that is fetched when it is needed. This one serves where there is no PackageCatalogue: it has every
// entry, downloads nothing, and makes of each the built-in skin of its kind in the next frame.
class AssetCatalogue {
 public:
  struct Entry {
    std::string Key;
    std::string Label;
    // Empty for what is built in.
    std::string Package{};
  };
  // The making of an object, which the catalogue keeps up to date.
  struct Instantiation {
    bool IsDone = false;
    float PercentComplete = 0;
    std::int64_t DownloadSizeBytes = 0;
    // None after a failure.
    Engine::Ref<Engine::SceneObject> Result;
    // The one that it holds loaded.
    std::string Package{};
  };

  static constexpr std::string_view LocationSkinLabel = "skin";
  static constexpr std::string_view PictureLabel = "picture";

  virtual ~AssetCatalogue() = default;

  static AssetCatalogue& Current();

  // The first entry that carries both. Without a label the key is enough.
  virtual Engine::Routine<std::optional<Entry>> Find(std::string key, std::string label);
  virtual Engine::Ptr<Instantiation> Instantiate(const Entry& entry, Engine::SceneObject& parent);
  // Of one that is done. Destroys what it made.
  virtual void Release(Instantiation& instantiation);
  // None where the catalogue has no such picture, or it cannot be had. It stays until the catalogue ends.
  virtual Engine::Routine<const Engine::Sprite*> LoadSprite(std::string name);
  // Brings all that carries the key onto the device.
  virtual Engine::Routine<bool> DownloadDependencies(std::string key);

  // Answers in its place while it is set.
  static inline AssetCatalogue* Replacement = nullptr;

 protected:
  static Engine::SceneObject& MakeBuiltIn(const Entry& entry, Engine::SceneObject& parent);
};

}  // namespace Tovra

#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/Storage/PackageIndex.h"
#include "engine/Storage/Resources.h"
#include "game/Core/Singleton.h"
#include "game/Skins/AssetCatalogue.h"

namespace Tovra {

// The catalogue of the content server. A package is downloaded once, kept on the device, and held against its
// fingerprint at every load. Its sprites and layouts are there for as long as anything made from it is.
class PackageCatalogue final : public Singleton<PackageCatalogue>, public AssetCatalogue {
 public:
  static constexpr std::string_view CacheFolder = "Packages";

  Engine::Routine<std::optional<Entry>> Find(std::string key, std::string label) override;
  Engine::Ptr<Instantiation> Instantiate(const Entry& entry, Engine::SceneObject& parent) override;
  void Release(Instantiation& instantiation) override;
  Engine::Routine<const Engine::Sprite*> LoadSprite(std::string name) override;
  Engine::Routine<bool> DownloadDependencies(std::string key) override;

  void Destroyed() override;

 private:
  using Package = Engine::PackageIndex::Package;

  struct Mount {
    int Users = 0;
    std::vector<std::string> Layouts;
  };

  Engine::Routine<std::optional<std::string>> Download(std::string fileName, double seconds);
  // The server's, or failing that the one that it gave last.
  Engine::Routine<> RequireIndex(bool isAskedAgain = false);
  // None when it cannot be had whole.
  Engine::Routine<std::optional<Engine::Resources>> Obtain(Package package,
                                                           Engine::Ptr<Instantiation> progress);
  Engine::Routine<> Make(Package package, Entry entry, Engine::Ref<Engine::SceneObject> parent,
                         Engine::Ptr<Instantiation> made);
  void Open(const std::string& fileName, const Engine::Resources& files);
  void Close(const std::string& fileName);

  Engine::PackageIndex _index;
  // Without that, only what is on the device is loaded.
  bool _isIndexFresh = false;
  // In real time.
  double _nextAttempt = 0;
  bool _isAsking = false;
  std::map<std::string, Mount> _mounts;
};

}  // namespace Tovra

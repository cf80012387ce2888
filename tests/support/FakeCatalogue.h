#pragma once

#include <set>
#include <string>

#include "engine/Routines/Routines.h"
#include "engine/Scene/SceneObject.h"
#include "game/Skins/AssetCatalogue.h"

// Takes the place of the asset catalogue while it lives. Keys in none of its sets load as usual.
struct FakeCatalogue final : Tovra::AssetCatalogue {
  FakeCatalogue() { Replacement = this; }
  ~FakeCatalogue() override { Replacement = nullptr; }

  Engine::Routine<std::optional<Entry>> Find(std::string key, std::string label) override {
    std::optional<Entry> entry;
    if (!Unknown.contains(key)) entry = Entry{key, Mislabelled.contains(key) ? "other" : label};
    co_return entry;
  }
  Engine::Ptr<Instantiation> Instantiate(const Entry& entry, Engine::SceneObject& parent) override {
    auto shown =
        Engine::MakePtr<Instantiation>(Instantiation{.PercentComplete = 0.5f, .DownloadSizeBytes = Size});
    Engine::Routines::Start(parent, PassOn(entry.Key, AssetCatalogue::Instantiate(entry, parent), shown));
    return shown;
  }
  Engine::Routine<bool> DownloadDependencies(std::string key) override { co_return !Unknown.contains(key); }

  std::set<std::string> Unknown;
  // They yield an object that is no skin.
  std::set<std::string> Mislabelled;
  // They stay half done for as long as they are in here.
  std::set<std::string> Stalled;
  std::int64_t Size = 0;

 private:
  Engine::Routine<> PassOn(std::string key, Engine::Ptr<Instantiation> real,
                           Engine::Ptr<Instantiation> shown) {
    while (!real->IsDone || Stalled.contains(key)) co_await Engine::NextFrame();
    *shown = *real;
  }
};

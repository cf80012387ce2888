#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "game/Setting/GameSettings.h"

namespace Tovra {

struct GameSettingsIndex;

// One configuration document. The game has exactly one current document, which is replaced only as a whole.
struct GameConfigData {
  // On any thread. Throws a Json::Error with key path and reason for a text that is no complete document.
  // Nulls in lists of records are dropped.
  static Engine::Ptr<GameConfigData> Parse(
      std::string_view json, const std::function<void(std::string_view path)>& onUnknownKey = {});
  // A fresh copy of the document that ships with the game.
  static Engine::Ptr<GameConfigData> ConfigDataFromBuild();

  // The built-in document until another replaces it. Main thread only, like Replace.
  static const Engine::Ptr<GameConfigData>& CurrentData();
  // Raises OnGameConfigReloaded. The old document stays alive, because its records are remembered elsewhere.
  static void Replace(Engine::Ptr<GameConfigData> document);

  // No two documents of a run have the same, and none has 0: a cache of records is stamped with it.
  int Number() const { return _number; }
  const GameSettingsIndex& Index() const { return *_index; }

  void Fields(Engine::FieldList& f);

  // Lists and keys must stay as they were read, since the index refers to them.
  GameSettings Settings;

 private:
  int _number = 0;
  Engine::Ptr<GameSettingsIndex> _index;
};

}  // namespace Tovra

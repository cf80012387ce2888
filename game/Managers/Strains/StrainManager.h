#pragma once

#include "game/Managers/Cards/CardManager.h"
#include "game/Setting/Forward.h"
#include "game/Skins/StrainVisualSO.h"

namespace Tovra {

// Keeps the strain cards.
class StrainManager final : public CardManager<StrainManager> {
 public:
  // Logs an error where none can be had.
  static Engine::Ptr<StrainState> FindOrCreateStrainState(std::string_view key,
                                                          std::string_view locationId = {});
  static const Engine::Ptr<StrainSetting>& FindStrainSetting(std::string_view key);

  void Fields(Engine::FieldList& f);

  StrainVisualSO strainVisualSO;

 private:
  friend CardManager;

  static Engine::Ptr<CardState> FindOrCreateCard(std::string_view key, std::string_view locationId);
};

}  // namespace Tovra

#include "game/Managers/Tournament/TournamentSkin.h"

#include "engine/Scene/Registration.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/Language.h"
#include "game/Skins/AssetManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TournamentSkin> RegisteredTournamentSkin;

}  // namespace

std::string TournamentSkin::PointLabel(int count) const {
  return Language::LookupPlural(PointLabelSingular, PointLabelPlural, count);
}

void TournamentSkin::Fields(Engine::FieldList& f) {
  f("BannerSprite", BannerSprite);
  f("HUDIcon", HUDIcon);
  f("PointIconSprite", PointIconSprite);
  f("PointLabelSingular", PointLabelSingular);
  f("PointLabelPlural", PointLabelPlural);
}

Engine::Ref<TournamentSkin> TournamentSkinManager::GetSkin(std::string_view skinId) {
  return skinId.empty() ? nullptr : AssetManager::FindPrefab<TournamentSkin>(skinId);
}

Engine::Ref<TournamentSkin> TournamentSkinManager::CurrentSkin() {
  const auto& tournament = TournamentEventManager::UncollectedOrLiveTournamentSetting();
  return tournament ? GetSkin(tournament->SkinId) : nullptr;
}

}  // namespace Tovra

/*
 * Finds the pictures and point names of a tournament and fetches a skin that the game does not
 * carry. A timer looks at the current tournament every five seconds and loads its skin into the
 * slot unless a template or an earlier load provides it. GetSkin answers at once from the slot, a
 * template or the built-in skin, so there can be something to show during a download. A finished
 * load is announced as a change of the tournament.
 */
#include "game/Managers/Tournament/TournamentSkin.h"

#include "engine/Routines/Routines.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/Language.h"
#include "game/Skins/AssetManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<TournamentSkin, TournamentSkinManager> TournamentSkins;

constexpr std::string_view StandIn = "Tournament-Garden";
constexpr double SecondsBetweenAttempts = 5;

Engine::Ref<TournamentSkin> BuiltInSkin() { return AssetManager::FindPrefab<TournamentSkin>(StandIn); }

}  // namespace

// An empty label gives way to the built-in skin's words for the same count. The built-in skin
// returns even an empty label, as it would otherwise call itself without end.
std::string TournamentSkin::PointLabel(int count) const {
  const std::string label = Language::LookupPlural(PointLabelSingular, PointLabelPlural, count);
  const auto builtIn = BuiltInSkin();
  return label.empty() && builtIn && &*builtIn != this ? builtIn->PointLabel(count) : label;
}

void TournamentSkin::TakeWhatIsMissing() {
  const auto builtIn = BuiltInSkin();
  // Pointers to members let one loop treat the pictures alike. One that is set stays, and without
  // a built-in skin the gaps remain.
  for (const auto picture :
       {&TournamentSkin::BannerSprite, &TournamentSkin::HUDIcon, &TournamentSkin::PointIconSprite}) {
    if (!(this->*picture) && builtIn) this->*picture = (*builtIn).*picture;
  }
}

void TournamentSkin::Fields(Engine::FieldList& f) {
  f("BannerSprite", BannerSprite);
  f("HUDIcon", HUDIcon);
  f("PointIconSprite", PointIconSprite);
  f("PointLabelSingular", PointLabelSingular);
  f("PointLabelPlural", PointLabelPlural);
}

Engine::Ref<TournamentSkin> TournamentSkinManager::GetSkin(std::string_view skinId) {
  if (skinId.empty()) return nullptr;
  const auto loaded = Instance() ? Instance()->_slot.Skin() : nullptr;
  if (loaded && loaded->Name() == skinId) return Engine::FindOn<TournamentSkin>(*loaded);
  // One that is being loaded has a template before it has its pictures.
  const bool isComing = Instance() && Instance()->_slot.IsLoading();
  return !isComing && AssetManager::HasPrefab<TournamentSkin>(skinId)
             ? AssetManager::FindPrefab<TournamentSkin>(skinId)
             : BuiltInSkin();
}

Engine::Ref<TournamentSkin> TournamentSkinManager::CurrentSkin() {
  const auto& tournament = TournamentEventManager::UncollectedOrLiveTournamentSetting();
  return tournament ? GetSkin(tournament->SkinId) : nullptr;
}

void TournamentSkinManager::Started() {
  BaseGameManager::Started();
  Engine::Routines::Every(*this, 0, SecondsBetweenAttempts, [this] { DownloadWhatIsMissing(); });
}

bool TournamentSkinManager::IsSkin(Engine::SceneObject& object) {
  return static_cast<bool>(Engine::FindOn<TournamentSkin>(object));
}

void TournamentSkinManager::DownloadWhatIsMissing() {
  // A load under way is left to finish even if the tournament has changed since; a later round
  // then sees to the new skin.
  if (_slot.IsLoading() || !gameState() || !TournamentEventManager::IsPlayerEligible()) return;
  const auto& tournament = TournamentEventManager::UncollectedOrLiveTournamentSetting();
  if (!tournament || tournament->SkinId.empty() ||
      AssetManager::HasPrefab<TournamentSkin>(tournament->SkinId))
    return;
  const auto loaded = _slot.Skin();
  if (loaded && loaded->Name() == tournament->SkinId) return;
  // The id is copied, because the current tournament may be another by the time the load ends. A
  // failed load is passed over here, and a later round tries again.
  const auto hear = [id = tournament->SkinId](const AddressableLoadProgressReport& report) {
    if (!report.Completed || report.HasError) return;
    GetSkin(id)->TakeWhatIsMissing();
    GameEvents::Trigger_TournamentChanged();
  };
  StartRoutine(_slot.Load({tournament->SkinId}, Object(), hear));
}

}  // namespace Tovra

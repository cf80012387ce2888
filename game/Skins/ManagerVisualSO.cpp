/*
 * Looks up how a manager is drawn, by rarity or by role. Both static getters read their table from
 * the one component on the layout template "Skins/ManagerVisuals", so callers need no instance of
 * their own. The Fields functions tie the members to the names under which that data is stored.
 */
#include "game/Skins/ManagerVisualSO.h"

#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistration<ManagerVisualSO> RegisteredManagerVisualSO;

// The template has to carry this component, since the result of the search is dereferenced as it
// is.
const ManagerVisualSO& BuiltIn() {
  return *FindOn<ManagerVisualSO>(Layouts::Current().Template("Skins/ManagerVisuals"));
}

template <class Visual, class Key>
const Visual* FindVisual(const std::vector<Visual>& visuals, Key key, Key Visual::*member) {
  // The member pointer is the projection, so the key is compared with that one field. The first
  // match wins, and the pointer leads into the vector.
  const auto found = std::ranges::find(visuals, key, member);
  return found == visuals.end() ? nullptr : &*found;
}

}  // namespace

void ManagerVisualSO::ManagerVisual::Fields(FieldList& f) {
  f("rarity", Rarity);
  f("dailyDealRarityLabelBackground", dailyDealRarityLabelBackground);
  f("dailyDealCircleColor", dailyDealCircleColor);
  f("rewardBackground", rewardBackground);
  f("rewardBlurColor", rewardBlurColor);
}

void ManagerVisualSO::ManagerRoomVisual::Fields(FieldList& f) {
  f("role", Role);
  f("roomIcon", roomIcon);
  f("backgroundPattern", backgroundPattern);
  f("roomName", roomName);
}

const ManagerVisualSO::ManagerVisual* ManagerVisualSO::GetVisualForRarity(RarityLevels rarity) {
  return FindVisual(BuiltIn().RarityVisuals, rarity, &ManagerVisual::Rarity);
}

const ManagerVisualSO::ManagerRoomVisual* ManagerVisualSO::GetVisualForRoom(ManagerRoles role) {
  return FindVisual(BuiltIn().RoomVisuals, role, &ManagerRoomVisual::Role);
}

void ManagerVisualSO::Fields(FieldList& f) {
  f("rarityVisuals", RarityVisuals);
  f("roomVisuals", RoomVisuals);
}

}  // namespace Tovra

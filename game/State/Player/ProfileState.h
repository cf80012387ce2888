#pragma once

#include <string>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

// What others see of a player: made from the saved game, or sent by the server.
struct ProfileState {
  // Of the live game, which gets a player id, an avatar and its countries' records where it lacks them.
  static Engine::Ptr<ProfileState> FromGameState();

  void Fields(Engine::FieldList& f);

  std::string PlayerId;
  std::string Name;
  std::string PictureUrl;
  std::string ProfileImageName;
  std::string HighestLocation;
  std::string FriendCode;
  std::string AvatarSelection;
  std::string UnlockedTableCount;
  int TotalSkillPoints = 0;
  std::string EventStrainsCount;
  Engine::Ptr<StrainStateSummary> StrainSummary;
  Engine::Ptr<ManagerStateSummary> ManagerSummary;
  Engine::Ptr<TrophyStateSummary> TrophySummary;
  Engine::Ptr<ProfitStateSummary> ProfitSummary;
};

}  // namespace Tovra

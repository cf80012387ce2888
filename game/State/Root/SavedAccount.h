#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Lineage.h"
#include "engine/Records/OrderedMap.h"
#include "engine/Records/Ptr.h"
#include "game/Core/PastMoment.h"
#include "game/Forward.h"
#include "game/State/Player/DevState.h"

namespace Tovra {

struct InboxState;

// Of the saved game: who the player is, and how and when the game was installed and saved.
struct SavedAccount {
  SavedAccount();

  // Major * 100 + minor; a plain number counts as the major part.
  static int ParseVersionInt(std::string_view versionString);
  int InstallVersionInt() const;
  int AppVersionInt() const { return ParseVersionInt(AppVersion); }
  bool HasAgreedToPrivacyPolicy() const;

  // The device's id, else the saved game's, else a new one, which is stored in both.
  std::string PlayerID();
  void SetPlayerID(std::string_view id);
  void SetPlayerName(std::string_view name, bool isAuto);

  std::optional<std::string> GetPlayerMetaData(std::string_view key) const;
  void AddPlayerMetaData(std::string_view key, std::string value) {
    PlayerMetaData.Set(key, std::move(value));
  }
  void RemovePlayerMetaData(std::string_view key) { PlayerMetaData.Erase(key); }

  // Picks one for a player who has not.
  const std::string& GetCurrentAvatarKey();
  Engine::Ptr<AvatarState> FindAvatarState(std::string_view key) const;
  void CreateAvatarState(std::string_view key);

  std::string SaveID;
  std::string mStoredPlayerId;
  std::int64_t AdminDiffTime = 0;
  Engine::OrderedMap<std::string, std::string> PlayerMetaData;
  PastMoment InstallTimestamp;
  // That of before the clock was set back behind it, or 0.
  std::int64_t DisplacedInstallTimestamp = 0;
  std::string InstallVersion;
  std::string AppVersion;
  std::string InstallCampaignId;
  std::string InstallAdNetwork;
  DevState DevTag = DevState::FallbackBuildState;
  std::int64_t SavedTimestamp = 0;
  std::int64_t HighestClientTs = 0;
  // The trusted clock.
  double TrackedTs = 0;
  // It was last set by the device's calendar, since the server on which he plays did not answer.
  bool IsTimeOfDevice = false;
  Engine::Ptr<OptionsState> Options;
  std::string PrivacyAgreementConsentVersion;
  std::int64_t PrivacyAgreementConsentTs = 0;
  std::string PlayerName;
  std::vector<Engine::Ptr<FriendState>> Friends;
  Engine::Ptr<InboxState> Inbox;
  int TotalReferralCount = 0;
  bool HasSetPlayerName = false;
  int TotalInviteShareCount = 0;
  bool HasCompletedFacebookConnect = false;
  bool IsTournamentBanned = false;
  // Grows whenever the game goes to the background.
  int SessionCount = 0;
  // Grows whenever the game is saved, and by far more when the player prefers it to one that he has played
  // for longer.
  std::int64_t SaveCount = 0;
  // Which of the player's saved games this one goes on from. A server lets it take the place of no other.
  Engine::Lineage Lineage;
  std::int64_t SessionStartTime = 0;
  std::string StrainSortOrder;
  std::string ManagerSortOrder;
  std::string EventStrainSortOrder;
  std::vector<std::string> ReferralCrateIdsCollected;
  std::vector<Engine::Ptr<TestGroupData>> TestGroupDatas;
  std::string PlayerEmail;
  std::vector<Engine::Ptr<AvatarState>> PlayerAvatars;
  std::string AvatarSelection;
  bool HasDevServerToggledOn = false;
  std::string AssignedGameConfigGroup;
};

}  // namespace Tovra

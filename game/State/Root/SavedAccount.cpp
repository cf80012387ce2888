/*
 * Works on the player's account: id, name, avatars, metadata, privacy consent and version numbers.
 * The id is kept both in the device's preferences and in the saved game, and SetPlayerID writes
 * the two together. PlayerID and GetCurrentAvatarKey fill in a missing value and store it, so a
 * first read can change the account.
 */
#include "game/State/Root/SavedAccount.h"

#include <array>
#include <random>

#include "engine/Core/ParseNumber.h"
#include "engine/Storage/Preferences.h"
#include "game/Core/Version.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/State/Cards/SortOptions.h"
#include "game/State/FindRecord.h"
#include "game/State/Player/AvatarState.h"
#include "game/State/Root/PlayerIdKey.h"
#include "game/Util/CryptoHelper.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

// The server knows a player by this alone, so it must not follow from the game's own random numbers.
std::string NewPlayerId() {
  std::random_device source;
  std::string seed;
  // The comma keeps different draws from running together into one seed: 1 and 23 give "1,23,",
  // while 12 and 3 give "12,3,".
  for (int draw = 0; draw < 4; draw++) seed += std::to_string(source()) + ',';
  const std::string digest = CryptoHelper::Sha1(seed);
  // Takes the first 15 characters of the digest in groups of five, which makes an id of 17 with
  // the hyphens.
  return digest.substr(0, 5) + '-' + digest.substr(5, 5) + '-' + digest.substr(10, 5);
}

}  // namespace

SavedAccount::SavedAccount()
    : StrainSortOrder(StrainSortOptions::LowToHigh),
      ManagerSortOrder(ManagerSortOptions::LowToHigh),
      EventStrainSortOrder(EventStrainSortOptions::LowToHigh) {}

int SavedAccount::ParseVersionInt(std::string_view versionString) {
  // Major 1 and minor 68 give 168. The product is a double, so a huge major number reaches
  // SafeConvert instead of overflowing an int. Text that is no number at all gives 0.
  if (const auto version = Version::Parse(versionString))
    return SafeConvert::ToInt(version->Major * 100.0 + version->Minor);
  return SafeConvert::ToInt(Engine::ParseNumber<float>(versionString).value_or(0) * 100);
}

int SavedAccount::InstallVersionInt() const {
  constexpr int LastVersionThatNotedNone = 168;
  return InstallVersion.empty() ? LastVersionThatNotedNone : ParseVersionInt(InstallVersion);
}

bool SavedAccount::HasAgreedToPrivacyPolicy() const {
  return PrivacyAgreementConsentTs >= 1 && !PrivacyAgreementConsentVersion.empty();
}

std::string SavedAccount::PlayerID() {
  if (std::string id = Engine::Preferences::Current().GetString(PlayerIdKey); !id.empty()) return id;
  // Neither place has an id, so this is a new player. The test must come before SetPlayerID, which
  // fills mStoredPlayerId.
  if (mStoredPlayerId.empty()) DevTag = DevState::User;
  SetPlayerID(mStoredPlayerId.empty() ? NewPlayerId() : mStoredPlayerId);
  return mStoredPlayerId;
}

void SavedAccount::SetPlayerID(std::string_view id) {
  Engine::Preferences::Current().SetString(PlayerIdKey, std::string(id));
  mStoredPlayerId = id;
}

void SavedAccount::SetPlayerName(std::string_view name, bool isAuto) {
  PlayerName = name;
  // An automatic name clears the flag even if the player had chosen one before.
  HasSetPlayerName = !isAuto;
}

std::optional<std::string> SavedAccount::GetPlayerMetaData(std::string_view key) const {
  const std::string* value = PlayerMetaData.Find(key);
  return value ? std::optional(*value) : std::nullopt;
}

const std::string& SavedAccount::GetCurrentAvatarKey() {
  static constexpr std::array<std::string_view, 6> Free = {"Male Manager 1", "Female Manager 1",
                                                           "Male Manager 2", "Female Manager 2",
                                                           "Male Manager 3", "Female Manager 3"};
  // The pick is stored at once, so later calls give the same avatar instead of drawing again.
  if (AvatarSelection.empty()) AvatarSelection = Quelmar::QuelmarListExtensions::Random(Free);
  return AvatarSelection;
}

Engine::Ptr<AvatarState> SavedAccount::FindAvatarState(std::string_view key) const {
  if (!key.empty())
    return FirstRecord(PlayerAvatars, [key](const AvatarState& avatar) { return avatar.Key == key; });
  Quelmar::Dev::LogError("NullOrEmpty key given to GameState::FindAvatarState");
  return {};
}

void SavedAccount::CreateAvatarState(std::string_view key) {
  if (key.empty()) return Quelmar::Dev::LogError("NullOrEmpty key given to GameState::CreateAvatarState");
  // A second call with the same key adds nothing, which keeps one record per avatar.
  if (!FindAvatarState(key)) PlayerAvatars.emplace_back(Engine::MakePtr<AvatarState>())->Key = key;
}

}  // namespace Tovra

/*
 * Takes in events and properties of the player and writes them to the service log for product,
 * engine and app analytics. TakeEvent joins a report with the player's defaults in _all and writes
 * that once as JSON into _json; SendToEngine and SendToApp then read these shared buffers, so they
 * must run after it. Until a game is loaded, events for the product service wait in _held.
 * StartTracking then introduces the player and sends them after that, in the order they came. The
 * remaining handlers keep single properties up to date when the VIP status, the golden chickens,
 * consent or the settings change.
 */
#include "game/Managers/AnalyticsManager.h"

#include <algorithm>
#include <forward_list>

#include "engine/Core/Guarded.h"
#include "engine/Graphics/TextureSupport.h"
#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/Service.h"
#include "game/Core/ServiceLog.h"
#include "game/Core/TrustedClock.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Inbox/FirebaseManager.h"
#include "game/Managers/SelectiveInitManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/GoldenChickenSetting.h"
#include "game/State/GameState.h"
#include "game/State/Player/FriendQueries.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Player/TestGroupQueries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/GoldenChickenQueries.h"
#include "game/Util/JsonHelper.h"

namespace Tovra {
namespace {

using enum OutsideService;

const Engine::ComponentRegistration<AnalyticsManager> RegisteredAnalyticsManager;

// No event has a blank in its name.
constexpr std::string_view UserPropertyLine = "user property";
constexpr std::size_t MostParametersOfApp = 25;

// Null unless the value is a list, so it serves both as a getter and as the test in any_of.
const std::span<const std::string>* ListIn(const AnalyticsParameter& parameter) {
  return std::get_if<std::span<const std::string>>(&parameter.Value);
}

std::string TextOf(std::span<const std::string> list) {
  return JsonHelper::Serialize(std::vector<std::string>(list.begin(), list.end()));
}

std::string_view FlagText(bool flag) { return flag ? "true" : "false"; }

}  // namespace

void AnalyticsManager::TutorialV2Event(std::string_view stepId, AnalyticsParameters parameters) {
  parameters.Set("step_id", stepId);
  Send("tutorial", parameters);
}

void AnalyticsManager::TakeEvent(std::string_view name, std::span<const AnalyticsParameter> parameters,
                                 bool includeDefaultParameters) {
  // An unwanted event is dropped here for good; it isn't held for later either.
  if (!ServiceLog::IsWanted()) return;
  // Whoever reports has other things to do than to fail at this.
  Engine::Guarded("The report of an event", [&] {
    const auto defaults = includeDefaultParameters ? _defaults.Now() : std::span<const AnalyticsParameter>();
    _all.assign(parameters.begin(), parameters.end());
    // A default is added only if the report has no parameter of the same key, so the report's own
    // value wins: with location_id "7" in the report and "3" among the defaults, only "7" is sent.
    // The report's parameters also come first, on which SendToApp relies.
    std::ranges::copy_if(defaults, std::back_inserter(_all), [&](const AnalyticsParameter& standing) {
      return std::ranges::find(parameters, standing.Key, &AnalyticsParameter::Key) == parameters.end();
    });
    ServiceLog::WriteObject(_json, _all);
    if (_hasInitializedAmplitude) {
      ServiceLog::WriteJson(ProductAnalytics, name, _json);
    } else {
      // Held as finished text, because the parameters may be views into memory of the caller, and
      // so that the event tells of the moment it happened.
      _held.push_back({std::string(name), _json});
    }
    SendToEngine(name, parameters);
    if (FirebaseManager::Ready()) SendToApp(name);
  });
}

void AnalyticsManager::TakeUserProperty(std::string_view key, const AnalyticsValue& value) {
  ServiceLog::Write(ProductAnalytics, UserPropertyLine, {{key, value}});
}

void AnalyticsManager::UpdateInstallDate() {
  const auto seconds = static_cast<double>(gameState()->Account->InstallTimestamp);
  const std::string text = Engine::TimestampText(TrustedClock::EpochToDateTime(seconds));
  // Keeps what stands before the first blank, which leaves the time out. Without a blank find
  // gives npos, and the whole text stays.
  SetUserProperty("install_date_iso", std::string_view(text).substr(0, text.find(' ')));
}

void AnalyticsManager::UpdateDeveloperTag() {
  const DevState tag = gameState()->Account->DevTag;
  // A tag that has no name in its enum sends nothing; any named tag but Developer sends "false".
  if (!Engine::EnumName(tag).empty()) SetUserProperty("developer", FlagText(tag == DevState::Developer));
}

void AnalyticsManager::UpdateIsVIPUserProperty() {
  SetUserProperty("is_vip", FlagText(gameState() && VIPManager::IsVipUser()));
}

void AnalyticsManager::UpdateGoldenChickenUserProperty() {
  std::vector<std::string> unlocked;
  for (const auto& chicken : GameSettingsManager::Settings().GoldenChickenSettings) {
    if (GoldenChickenQueries::IsGoldenChickenUnlocked(chicken->Key)) unlocked.push_back(chicken->Key);
  }
  // With nothing unlocked, no empty list is sent.
  if (!unlocked.empty()) SetUserProperty("permanent_boost_regions", std::span<const std::string>(unlocked));
}

void AnalyticsManager::Created() {
  BaseGameManager::Created();
  Service<AnalyticsReceiver>::Register({*this, *this});
}

void AnalyticsManager::Started() {
  BaseGameManager::Started();
  GameEvents::OnVIPSubscriptionChanged.Subscribe(*this, &AnalyticsManager::UpdateIsVIPUserProperty);
  GameEvents::OnGoldenChickenUnlocked.Subscribe(*this,
                                                [this](const auto&) { UpdateGoldenChickenUserProperty(); });
  // The moment of opening stays until the shop closes; 0 means that it isn't showing.
  GameEvents::OnShopOpened.Subscribe(*this, [this] { _storeImpressionTimestamp = TrustedClock::Time(); });
  GameEvents::OnShopClosed.Subscribe(*this, [this] { _storeImpressionTimestamp = 0; });
  // Until then nobody was told who plays.
  Consent::OnChanged.Subscribe(*this, [this] {
    // If tracking hasn't begun yet, nothing is done here, since StartTracking introduces the
    // player itself.
    if (_hasInitializedAmplitude && ServiceLog::IsWanted()) IntroducePlayer();
  });
}

void AnalyticsManager::OnBootupStarted() { StartRoutine(StartTracking()); }

void AnalyticsManager::OnConfigReloaded() {
  SetUserProperty("config_version", GameSettingsManager::Settings().SettingID);
  // A routine, as the settings can be there before the game it waits for.
  StartRoutine(UpdateAdExclusion());
}

Engine::Routine<> AnalyticsManager::StartTracking() {
  // In a boot that follows another one, the last game is there until the saved one takes its place.
  co_await Engine::NextFrame();
  // IntroducePlayer reads the game's account without a test, so there must be a game first.
  co_await Engine::Until([] { return static_cast<bool>(gameState()); });
  // Nothing waits from here on, so the introduction and the held events go out in one go, ahead of
  // events reported later.
  _hasInitializedAmplitude = true;
  IntroducePlayer();
  // The exchange empties _held and leaves the loop a list of its own, which lives until the loop
  // ends.
  for (const HeldEvent& event : std::exchange(_held, {}))
    ServiceLog::WriteJson(ProductAnalytics, event.Name, event.Parameters);
}

void AnalyticsManager::IntroducePlayer() {
  // Makes SendToApp name the player again before its next event, as this also runs after a change
  // of consent.
  _appKnowsPlayer = false;
  SavedAccount& account = *gameState()->Account;
  ServiceLog::Write(ProductAnalytics, "start", {{"user_id", account.PlayerID()}});
  // Divided below as a double, so this property keeps the fraction of a day.
  const std::int64_t age = TrustedClock::TimeSince(account.InstallTimestamp);
  const Engine::DeviceFacts& device = Engine::Platform::Current().device().Facts();
  UpdateInstallDate();
  // Without saved options both mute flags are sent as false.
  ServiceLog::Write(ProductAnalytics, UserPropertyLine,
                    {{"player_id", account.PlayerID()},
                     {"is_music_muted", account.Options && account.Options->MuteMusic},
                     {"is_sfx_muted", account.Options && account.Options->MuteSfx},
                     {"config_version", GameSettingsManager::Settings().SettingID},
                     {"global_highest_location", EconomyQueries::HighestUnlockedLocation()},
                     {"global_friend_count", FriendQueries::FriendCount()},
                     {"global_days_since_install", static_cast<double>(age) / TrustedClock::SecondsOfDay},
                     {"global_table_purchase_count", gameState()->Totals->TotalTablesPurchased},
                     {"device_memory", device.SystemMegabytes},
                     {"device_gfx_memory", device.GraphicsMegabytes},
                     {"device_model", device.Model},
                     {"device_astc", Engine::TextureSupport::HasAstc()},
                     {"device_max_texture_size", Engine::TextureSupport::LongestSide()},
                     {"is_hvv", FlagText(gameState()->Commerce->IsHighValueViewer)}});
  if (const auto groups = TestGroupQueries::GroupAssignmentsUserProperty(); !groups.empty())
    SetUserProperty("assigned_test_groups", std::span(groups));
  UpdateIsVIPUserProperty();
  UpdateDeveloperTag();
}

Engine::Routine<> AnalyticsManager::UpdateAdExclusion() {
  co_await Engine::Until([] { return static_cast<bool>(gameState()); });
  if (SelectiveInitManager::IsExplicitlyAdsDisabledForDevice()) {
    SetUserProperty("is_ad_excluded", "true");
  } else {
    // Devices that aren't excluded have the property removed, so it is either "true" or absent.
    UnsetUserProperty("is_ad_excluded");
  }
}

// It takes no lists.
void AnalyticsManager::SendToEngine(std::string_view name, std::span<const AnalyticsParameter> parameters) {
  // Only the report's own parameters are searched, as the defaults consist of numbers and texts.
  // With a list among them everything in _all is written anew with lists as JSON text; otherwise
  // the finished _json goes out as it is.
  if (std::ranges::any_of(parameters, ListIn)) {
    AnalyticsParameters flat;
    for (const AnalyticsParameter& each : _all) {
      const auto* list = ListIn(each);
      flat.Set(each.Key, list ? AnalyticsValue(TextOf(*list)) : each.Value);
    }
    ServiceLog::Write(EngineAnalytics, name, flat.All());
  } else {
    ServiceLog::WriteJson(EngineAnalytics, name, _json);
  }
}

// It takes numbers and texts, and not many of them.
void AnalyticsManager::SendToApp(std::string_view name) {
  // The exchange sets the flag and gives its former value, so the start is written before the
  // first event only, until IntroducePlayer clears the flag.
  if (!std::exchange(_appKnowsPlayer, true))
    ServiceLog::Write(AppAnalytics, "start", {{"user_id", gameState()->Account->PlayerID()}});
  AnalyticsParameters taken;
  for (const AnalyticsParameter& each : _all) {
    if (std::holds_alternative<std::monostate>(each.Value)) continue;
    // Stands after the test for empty values, so those use up no place. The report's own
    // parameters lead in _all, and the cut falls on the defaults first: with 10 of its own and 20
    // defaults, the last 5 defaults are left out.
    if (taken.All().size() == MostParametersOfApp) break;
    const auto* flag = std::get_if<bool>(&each.Value);
    const auto* list = ListIn(each);
    // Flags become texts with a capital here, unlike the small letters of FlagText used for the
    // player's properties.
    if (flag) {
      taken.Set(each.Key, *flag ? "True" : "False");
    } else {
      taken.Set(each.Key, list ? AnalyticsValue(TextOf(*list)) : each.Value);
    }
  }
  ServiceLog::Write(AppAnalytics, name, taken.All());
}

}  // namespace Tovra

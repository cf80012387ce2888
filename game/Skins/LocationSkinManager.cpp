/*
 * Loads the skin of a location into the slot that holds the current one, and answers components
 * that asked before it came. Load hands the slot a list of keys in order of preference and then
 * calls AnswerRequests, which runs the waiting callbacks once a skin is there. Preload works with
 * a slot of its own, so the current skin is left alone, and DownloadSkin fetches files without
 * making a skin. The work is done in routines, most of them started on the manager itself.
 */
#include "game/Skins/LocationSkinManager.h"

#include "engine/Core/Guarded.h"
#include "engine/Routines/RunningRoutine.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/TravelPresentation.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/PlaceLookups.h"
#include "game/Skins/LocationSkin.h"
#include "game/State/GameState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<LocationSkinManager> RegisteredLocationSkinManager;

constexpr std::string_view Label = AssetCatalogue::LocationSkinLabel;

// An event's id becomes the skin id that its setting names. An event without a setting keeps its
// own id, as an ordinary location does.
std::string SkinIdOf(std::string_view locationId) {
  if (EventManager::IsEventId(locationId)) {
    if (const auto& event = EventManager::FindEventSetting(locationId)) return event->LocationSkinId();
  }
  return std::string(locationId);
}

Engine::Routine<> TellOfStandIn() {
  // Both conditions must hold in the same check: the presentation no longer answers Later, and the
  // travel screen is gone.
  co_await Engine::Until([] {
    return Presentation::Current().MayShowIdleIncome() != Presentation::Leave::Later &&
           !Presentation::Current().Travel().IsTravelScreenShowing();
  });
  Presentation::Current().ShowMessage(Language::Lookup(
      "skin-stand-in", "This location's look could not be loaded, so another one stands in."));
}

// The parameters are values so that the routine's frame owns them. The view that the caller passed
// may be gone by the time the download ends.
Engine::Routine<> DownloadSkin(std::string skinId, std::function<void(bool)> done) {
  auto download = AssetCatalogue::Current().DownloadDependencies(skinId);
  const bool succeeded = co_await download;
  if (!succeeded) Quelmar::Dev::LogError("Result was null when pre-downloading location bundle: " + skinId);
  if (done) done(succeeded);
}

}  // namespace

Engine::Ref<LocationSkin> LocationSkinManager::CurrentLocationSkin() {
  const auto skin = Instance() ? Instance()->_slot.Skin() : nullptr;
  return skin ? Engine::FindOn<LocationSkin>(*skin) : nullptr;
}

void LocationSkinManager::GetCurrentLocationSkinAsync(Engine::Component& asker, SkinCallback callback) {
  if (const auto skin = CurrentLocationSkin()) return callback(*skin);
  if (!Instance() || !gameState()) return;
  // The request is queued before a load starts, so AnswerRequests finds it even if that load ends
  // at once.
  Instance()->_requests.push_back({asker, std::move(callback)});
  // A load of its own would take the place of a travel's.
  if (!Instance()->_slot.IsLoading()) Instance()->LoadForNextLocation(gameState()->CurrentLocationId, {});
}

void LocationSkinManager::LoadForNextLocation(std::string_view locationId,
                                              AddressableLoadProgressReport::Callback report) {
  StartRoutine(Load(std::string(locationId), std::move(report)));
}

void LocationSkinManager::PreloadLocationSkin(std::string_view locationId,
                                              std::function<void(const AddressableSkinProgress&)> report) {
  StartRoutine(Preload(SkinIdOf(locationId), std::move(report)));
}

Engine::Routine<> LocationSkinManager::LoadSkinData(std::string locationId,
                                                    std::function<void(Engine::Ref<LocationSkin>)> take) {
  return Preload(SkinIdOf(locationId), [take = std::move(take)](const auto& end) { take(end.locationSkin); });
}

void LocationSkinManager::PreloadLocationBundle(std::string_view locationId, std::function<void(bool)> done) {
  StartRoutine(DownloadSkin(SkinIdOf(locationId), std::move(done)));
}

bool LocationSkinManager::IsSkin(Engine::SceneObject& object) {
  return static_cast<bool>(Engine::FindOn<LocationSkin>(object));
}

Engine::Routine<> LocationSkinManager::Load(std::string locationId,
                                            AddressableLoadProgressReport::Callback report) {
  // The keys run from best to last resort. A location Town with the CountryId North gives Town,
  // CountryNorth and the built-in key. An event's location, or one that FindLocation does not
  // know, gives only its skin id and the built-in key.
  std::vector<std::string> keys{SkinIdOf(locationId)};
  const auto location = PlaceLookups::FindLocation(locationId);
  if (location && !EventManager::IsEventId(locationId)) keys.push_back("Country" + location->CountryId);
  keys.emplace_back(SkinSlot::BuiltIn);

  // The callback refers to report in this routine's frame, so it may be called only while the
  // routine lives. The message waits for the screen to clear, so it runs as a routine of its own
  // and does not hold up the progress reports.
  const AddressableLoadProgressReport::Callback pass = [this, &report](const auto& progress) {
    if (progress.IsStandIn) StartRoutine(TellOfStandIn());
    if (report) report(progress);
  };
  auto load = _slot.Load(std::move(keys), Object(), pass);
  co_await load;
  AnswerRequests();
}

Engine::Routine<> LocationSkinManager::Preload(std::string skinId,
                                               std::function<void(const AddressableSkinProgress&)> report) {
  AddressableSkinProgress end;
  SkinSlot slot(Label, IsSkin);
  const std::vector<std::string> keys{skinId};
  // Each report overwrites the one before. The caller's report therefore runs once, after the
  // load, with the last progress and with an empty locationSkin if no skin came.
  const AddressableLoadProgressReport::Callback note = [&end](const auto& last) {
    end.ProgressReport = last;
  };
  auto load = slot.Load(keys, Object(), note);
  co_await load;
  if (slot.Skin()) end.locationSkin = Engine::FindOn<LocationSkin>(*slot.Skin());
  if (report) report(end);
}

void LocationSkinManager::AnswerRequests() {
  // Requests stay queued while there is no skin, so a load that fails leaves them for the next
  // one.
  if (_requests.empty() || !CurrentLocationSkin()) return;
  // The queue is emptied before the first callback runs, so a callback that adds a new request
  // does not disturb the vector being walked.
  for (const Request& request : std::exchange(_requests, {})) {
    // The asker is tested just before its own callback, because an earlier callback may have
    // removed it.
    if (request.Asker) Engine::Guarded("Taking a skin", [&] { request.Callback(*CurrentLocationSkin()); });
  }
  GameEvents::Trigger_LocationSkinInstantiated();
}

}  // namespace Tovra

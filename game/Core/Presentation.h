#pragma once

#include <functional>
#include <string_view>

#include "game/Forward.h"

namespace Tovra {

struct BoostToast;
struct EventRewardSetting;
struct RewardFlight;
struct RewardsSource;

// All that the rules ask of the floor and the screens. As it stands it is a game that nobody watches: nothing
// shows, and nothing has to be waited for. What shows the game registers as Service<Presentation>.
class Presentation {
 public:
  // Whether the player may be interrupted: Later is asked again in the next frame, and Never is final.
  enum class Leave { Now, Later, Never };

  virtual ~Presentation() = default;

  // Until the floor stands, the trusted clock waits for it.
  virtual bool IsTimePassing() const { return true; }

  static Presentation& Current();

  // The screen that asks for a connection is there and is not showing.
  virtual bool CanShowMustBeOnline() const { return true; }
  virtual void ShowMustBeOnline() {}

  // While it shows, the floor stands still and the current location is paid like those far away.
  virtual bool IsCountryMapShowing() const { return false; }
  // Its own screen, or its country's map.
  virtual bool IsPowerStationShowing(std::string_view /*stationId*/) const { return false; }
  // Back to where a location is first seen.
  virtual void ResetCamera() {}
  // A table of the current location was rebuilt from its milestones.
  virtual void RefreshPlot(int /*index*/, bool /*workersChanged*/) {}

  // All that is under way on the floor arrives at once, in the saved game.
  virtual void SettleGoods() {}
  // The player has just followed a hint, and gets no other for a while.
  virtual bool IsActionMarkerInCooldown() const { return false; }
  // The current location's.
  virtual void PlayMusic() {}

  virtual void PlaySound(std::string_view /*name*/) {}
  // A skill has changed it.
  virtual void RefreshTopConveyorSpeed() {}
  virtual void ShowBoostToast(const BoostToast&) {}

  virtual void HideAllPopups() {}
  virtual void HideCountryMap() {}
  virtual void ShowMessage(std::string_view /*text*/) {}
  // By the name of its class, for an event, a tournament or whatever it is about. False while there is none.
  virtual bool ShowScreen(std::string_view /*name*/, std::string_view /*key*/ = {},
                          std::string_view /*source*/ = {}) {
    return false;
  }
  virtual bool HasScreen(std::string_view /*name*/) const { return true; }
  // One that the player has to close. False while there is no screen for it.
  virtual bool ShowAlert(std::string_view /*title*/, std::string_view /*text*/) { return false; }
  // That many icons fly to the balance.
  virtual void DropCash(int /*count*/) {}
  virtual void FlyReward(const RewardFlight&) {}
  // It has just been reached.
  virtual void TellOfEventGoal(const EventRewardSetting&) {}
  // Reveals what is booked already, and then calls back. False while there is no screen for it.
  virtual bool ShowRewards(const RewardsSource&, const std::function<void()>& /*onHide*/) { return false; }
  // The player has arrived there for the first time.
  virtual void IntroduceLocation(std::string_view /*locationId*/) {}
  virtual void CelebrateRenovation(std::string_view /*locationId*/, bool /*keptLayout*/) {}

  // The player is about something else than the floor, or that one screen.
  virtual bool IsScreenInTheWay(std::string_view /*exceptFor*/ = {}) const { return false; }
  // Nor is he being taught, so that a screen may come up by itself.
  bool MayOpenUnasked() const;
  virtual Leave MayGivePendingReward() const { return Leave::Now; }
  virtual Leave MayShowIdleIncome() const { return Leave::Now; }
  // Of the current country. The cash is paid already.
  virtual void ShowIdleIncome(const Timestep& /*timeAway*/) {}

  virtual void ShowTravelScreen(std::string_view /*locationId*/, std::string_view /*name*/,
                                bool /*isRenovation*/) {}
  virtual bool IsTravelScreenFadingIn() const { return false; }
  virtual void SetTravelProgress(float /*progress*/) {}
  virtual void HideTravelScreen() {}
  // Until it has faded out.
  virtual bool IsTravelScreenShowing() const { return false; }

  // Off for players who are about something else, as recorded ones are.
  static inline bool OpensUnasked = true;
  // Answers in its place while it is set.
  static inline Presentation* Replacement = nullptr;
  // Answers while nothing shows the game. A running game has one that lets everything wait for the scene.
  static inline Presentation* BeforeScene = nullptr;
};

}  // namespace Tovra

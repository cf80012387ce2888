#pragma once

#include <string_view>

namespace Tovra {

class FloorPresentation;
class RewardPresentation;
class TravelPresentation;

// All that the rules ask of the floor and the screens: here what many ask, and what one topic asks in a part
// of its own, so that few sources read it. As it stands it is a game that nobody watches: nothing shows, and
// nothing has to be waited for. What shows the game registers as Service<Presentation>.
class Presentation {
 public:
  // Whether the player may be interrupted: Later is asked again in the next frame, and Never is final.
  enum class Leave { Now, Later, Never };

  virtual ~Presentation() = default;

  static Presentation& Current();

  virtual FloorPresentation& Floor();
  virtual RewardPresentation& Rewards();
  virtual TravelPresentation& Travel();

  // Until the floor stands, the trusted clock waits for it.
  virtual bool IsTimePassing() const { return true; }

  // The screen that asks for a connection is there and is not showing.
  virtual bool CanShowMustBeOnline() const { return true; }
  virtual void ShowMustBeOnline() {}

  virtual void PlaySound(std::string_view /*name*/) {}
  virtual void HideAllPopups() {}
  virtual void ShowMessage(std::string_view /*text*/) {}
  // By the name of its class, for an event, a tournament or whatever it is about. False while there is none.
  virtual bool ShowScreen(std::string_view /*name*/, std::string_view /*key*/ = {},
                          std::string_view /*source*/ = {}) {
    return false;
  }
  virtual bool HasScreen(std::string_view /*name*/) const { return true; }
  // One that the player has to close. False while there is no screen for it.
  virtual bool ShowAlert(std::string_view /*title*/, std::string_view /*text*/) { return false; }

  // The player is about something else than the floor, or that one screen.
  virtual bool IsScreenInTheWay(std::string_view /*exceptFor*/ = {}) const { return false; }
  // Nor is he being taught, so that a screen may come up by itself.
  bool MayOpenUnasked() const;
  virtual Leave MayGivePendingReward() const { return Leave::Now; }
  virtual Leave MayShowIdleIncome() const { return Leave::Now; }

  // Off for players who are about something else, as recorded ones are.
  static inline bool OpensUnasked = true;
  // Answers in its place while it is set.
  static inline Presentation* Replacement = nullptr;
  // Answers while nothing shows the game. A running game has one that lets everything wait for the scene.
  static inline Presentation* BeforeScene = nullptr;
};

}  // namespace Tovra

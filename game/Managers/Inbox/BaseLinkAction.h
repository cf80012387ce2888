#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/StringMap.h"
#include "game/Core/BaseNonComponent.h"

namespace Tovra {

using LinkParams = Engine::StringMap<std::string>;

// What the game does when a link asks for it. An action keeps nothing between two links.
class BaseLinkAction : public BaseNonComponent {
 public:
  virtual ~BaseLinkAction() = default;

  // The names of parameters that select it.
  virtual std::vector<std::string_view> ActionIds() const { return {}; }
  virtual bool ReadyToProcess() const { return true; }
  // What the player then has to close.
  virtual bool ShowsScreen() const { return false; }
  // Whether it may follow a link that was opened outside the game, which anybody can have written.
  virtual bool SupportDynamicLinkSource() const { return false; }
  virtual void Process(const std::string& /*url*/, const LinkParams& /*linkParams*/,
                       const std::string& /*source*/) const {}

  bool ShouldProcess(const LinkParams& linkParams) const;
  // A screen would stand in nobody's way, and in no danger of being closed unseen.
  static bool MayShowScreen();

 protected:
  // Empty where it is absent.
  static std::string ValueOf(const LinkParams& linkParams, std::string_view name);
  // Of a parameter that says yes or no.
  static bool IsYes(const std::string& value) { return value == "1" || value == "t"; }
};

// It waits until a screen would be in nobody's way.
struct ScreenLinkAction : BaseLinkAction {
  bool ReadyToProcess() const override { return MayShowScreen(); }
  bool ShowsScreen() const final { return true; }
};

}  // namespace Tovra

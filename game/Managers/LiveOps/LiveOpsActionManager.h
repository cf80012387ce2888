/*
 * Defines actions that are picked by parameter name, and the manager that owns them. A caller
 * walks the manager's list and can ask each action whether it matches and whether it is ready; the
 * manager itself runs none.
 */
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/StringMap.h"
#include "game/Core/BaseGameManager.h"
#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// An instruction about the player's segment.
class BaseLiveOpsAction : public BaseNonComponent {
 public:
  // Virtual because the manager deletes actions through pointers to this base.
  virtual ~BaseLiveOpsAction() = default;

  // The views outlive the returned vector, so they must point to lasting text such as literals.
  virtual std::vector<std::string_view> ActionIds() const { return {}; }
  virtual bool ReadyToProcess() const { return true; }
  virtual void Process(const std::string& /*url*/, const Engine::StringMap<std::string>& /*linkParams*/,
                       const std::string& /*source*/) const {}

  bool ShouldProcess(const Engine::StringMap<int>& params) const;
};

struct AssignSegment final : BaseLiveOpsAction {
  std::vector<std::string_view> ActionIds() const override { return {"assignSegment"}; }
  bool ReadyToProcess() const override;
};

class LiveOpsActionManager final : public BaseGameManager<LiveOpsActionManager> {
 public:
  // Ownership stays with the manager, and pointers taken from the list end at the next
  // OnBootupStarted.
  const std::vector<std::unique_ptr<BaseLiveOpsAction>>& ActionProcessors() const {
    return _actionProcessors;
  }

  void OnBootupStarted() override;

 private:
  std::vector<std::unique_ptr<BaseLiveOpsAction>> _actionProcessors;
};

}  // namespace Tovra

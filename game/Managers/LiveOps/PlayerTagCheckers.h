/*
 * Scene components that each answer for one tag. The tag's name comes from the "playerTag" field
 * of the scene's data, not from the class, and PlayerTagManager collects the checkers by that
 * name.
 */
#pragma once

#include <string>

#include "game/Core/BaseComponent.h"
#include "game/Managers/LiveOps/PlayerTagManager.h"

namespace Tovra {

class BasePlayerTagChecker : public BaseComponent, public IPlayerTagChecker {
 public:
  const std::string& PlayerTag() const override { return _playerTag; }

  void Fields(Engine::FieldList& f);

 private:
  std::string _playerTag;
};

struct AndroidPlayerTagChecker final : BasePlayerTagChecker {
  // The platform is fixed in the code: this answer and the one for iOS ask nothing of the device.
  bool HasTag() const override { return true; }
};

struct IOSPlayerTagChecker final : BasePlayerTagChecker {
  bool HasTag() const override { return false; }
};

// Somebody who has bought something.
struct PayerPlayerTagChecker final : BasePlayerTagChecker {
  bool HasTag() const override;
};

struct NonPayerPlayerTagChecker final : BasePlayerTagChecker {
  bool HasTag() const override;
};

}  // namespace Tovra

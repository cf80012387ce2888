#pragma once

#include "tools/lab/Promises/Ledger.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {

// Reads what the screens of this place say, takes the goods and compares. Whoever adds a screen that promises
// something adds a constant of this type.
struct Promise {
  using Check = void (*)(Session&, Ledger&);

  explicit Promise(Check check);

  // All of them, at the place where the player stands.
  static void CheckAll(Session& session);
  // Of whatever has opened meanwhile.
  static void CloseScreens(Session& session);
};

}  // namespace Tools::Lab

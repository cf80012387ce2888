#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// Which game asks, on what machine and for whom.
struct ClientFacts {
  // Needs the saved game.
  static ClientFacts OfPlayer();

  void Fields(Engine::FieldList& f);

  std::string BundleId;
  std::string AppVersion;
  std::string DeviceModel;
  std::string PlayerId;
};

}  // namespace Tovra

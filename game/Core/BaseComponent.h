#pragma once

#include "engine/Records/Ptr.h"
#include "engine/Scene/Component.h"
#include "game/Core/CommonServices.h"

namespace Tovra {

// The base of the game's components, which reach the managers by name.
class BaseComponent : public Engine::Component, public CommonServices {
 public:
  // Missing while no game is loaded or its manager is gone.
  static const Engine::Ptr<GameState>& gameState();
  // Those in which the player stands, unless the component shows another. Both create their record, and are
  // missing like the game.
  virtual Engine::Ptr<CountryState> countryState() const;
  virtual Engine::Ptr<GrowLocationState> locationState() const;

  static Service<DooberController> dooberController() { return {}; }
  static Service<SoundManager> soundManager() { return {}; }
  static Service<OverlayMessageManager> overlayMessage() { return {}; }
  static Service<StrainStateQuery> strainStateQuery() { return {}; }
  static Service<CountrySkinManager> countrySkinManager() { return {}; }
  static Service<LocationSkinManager> locationSkinManager() { return {}; }
  static Service<RemotePopupManager> remotePopupManager() { return {}; }
  static Service<StrainManager> strainManager() { return {}; }
  static Service<ManagerStateController> managerStateController() { return {}; }
  static Service<VIPManager> vipManager() { return {}; }
};

}  // namespace Tovra

#pragma once

#include <optional>

#include "engine/Forward.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

class ApiResponse;

// What a player can do at the boot's error panel, besides trying again.
class WaysOn final : public BaseComponent {
 public:
  // Whoever has joined a server can go on without it.
  void OfferHome();
  // For one whose saved game cannot be read: that of the server, if it has any, or a new one.
  void OfferAnotherGame();

  void OnAloneClicked();
  void OnLoadClicked();
  // Asks first.
  void OnNewClicked();

  void Fields(Engine::FieldList& f);

 private:
  void TakeAnswer(const ApiResponse& reply);

  Engine::Ref<Engine::Label> _text;
  Engine::Ref<Engine::SceneObject> _retry, _alone, _load, _new;
  Engine::Ptr<GameState> _found;
  // Whether he would like to begin anew. A double tap is no answer.
  std::optional<double> _askedAt;
};

}  // namespace Tovra

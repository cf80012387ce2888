#pragma once

#include <functional>
#include <memory>

#include "engine/Core/Mortal.h"
#include "engine/Forward.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Online/ApiResponse.h"

namespace Tovra {

using ApiCallback = std::function<void(const ApiResponse&)>;

// One signed call to the game server, which is never retried. Once sent it goes on without this object.
class ApiRequest : public BaseNonComponent {
 public:
  explicit ApiRequest(std::string_view method);

  bool HasField(std::string_view name) const { return _dictionary.Contains(name); }
  // Also before it is sent.
  bool IsDone() const;

  // A field that is there already keeps its place.
  void AddField(std::string_view name, std::string data) { _dictionary.Set(name, std::move(data)); }
  void RemoveField(std::string_view name) { _dictionary.Erase(name); }
  void SetCallback(ApiCallback callback) { _callback = std::move(callback); }

  // The callback is called once, in a later frame, unless the owner has ended by then. Without an owner the
  // call belongs to the CoroutineManager.
  void Send();
  void Send(const Engine::Mortal& owner);
  // In place of Send and the callback, for a routine.
  Engine::Routine<ApiResponse> Response();
  // The response is then a WwwError with the reason "aborted".
  void Cancel();

  // Seconds for the whole exchange.
  int requestTimeout = 30;
  // Of another server than the one on which he plays, if any. It hears nothing of who he is.
  std::string ServersAddress;

 private:
  struct Transfer;

  static Engine::Routine<ApiResponse> Await(std::shared_ptr<Transfer> transfer);

  std::string _method;
  Engine::OrderedMap<std::string, std::string> _dictionary;
  ApiCallback _callback;
  std::weak_ptr<Transfer> _transfer;
};

}  // namespace Tovra

#pragma once

#include "engine/Network/Network.h"
#include "engine/Routines/Routines.h"
#include "tests/support/StageTest.h"

// A base, so that the transport is there before the engine and after it.
template <class Kind>
struct WithTransport {
  Kind transport;
};

// The engine with a transport of that kind.
template <class Kind>
class NetworkTest : protected WithTransport<Kind>, public StageTest {
 protected:
  NetworkTest() : StageTest({.transport = &this->transport}) {}

  // Runs frames until it has returned. Throws when that takes more than a minute.
  template <class Result>
  Result Await(Engine::Routine<Result> routine) {
    std::optional<Result> result;
    const Engine::Lifetime waiting;
    Engine::Routines::Start(waiting, Keep(std::move(routine), result));
    for (int frame = 0; frame < 60 * Engine::FramesPerSecond && !result; frame++) RunFrames();
    return std::move(result).value();
  }
  Engine::HttpResponse Fetch(const Engine::HttpRequest& request) {
    return Await(Engine::Network::Fetch(request));
  }

 private:
  template <class Result>
  static Engine::Routine<> Keep(Engine::Routine<Result> routine, std::optional<Result>& result) {
    result = co_await routine;
  }
};

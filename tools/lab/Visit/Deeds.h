#pragma once

#include <span>

#include "engine/Network/Http.h"

namespace Tools::Lab {

// What a host can do who has written his own server.
struct Deed {
  static std::span<const Deed> All();

  const char* Name;
  void (*Spoil)(Engine::HttpResponse& reply, const Engine::HttpRequest& request);
  // Once the guest is there.
  bool FallsSilent = false;
  // Of the guest's game, while he is there.
  void (*Check)() = nullptr;
};

}  // namespace Tools::Lab

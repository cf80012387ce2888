#pragma once

#include <string>
#include <vector>

#include "engine/Core/Log.h"

// Keeps what is written to the platform log while it lives.
struct CapturedLog {
  CapturedLog() {
    Engine::Log::Redirect([this](Engine::Log::Level, std::string_view line) { Lines.emplace_back(line); });
  }
  CapturedLog(const CapturedLog&) = delete;
  CapturedLog& operator=(const CapturedLog&) = delete;
  ~CapturedLog() { Engine::Log::Redirect({}); }

  std::vector<std::string> Lines;
};

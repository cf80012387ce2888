#pragma once

#include <string>
#include <vector>

#include "engine/Core/Log.h"

// Keeps what is written to the platform log while it lives.
struct CapturedLog {
  explicit CapturedLog(Engine::Log::Level least = Engine::Log::Level::Information) {
    Engine::Log::Redirect([this, least](Engine::Log::Level level, std::string_view line) {
      if (level >= least) Lines.emplace_back(line);
    });
  }
  CapturedLog(const CapturedLog&) = delete;
  CapturedLog& operator=(const CapturedLog&) = delete;
  ~CapturedLog() { Engine::Log::Redirect({}); }

  std::vector<std::string> Lines;
};

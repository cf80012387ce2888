#pragma once

#include <string>

#include "tools/lab/Timeline/Schedule.h"

namespace Tools::Lab {

// How a scripted player stands at the end of each day, as comma-separated values.
class StatsSheet {
 public:
  // After each visit: the day's last one makes its row.
  void NoteVisit(const Visit& visit, const Moment& now);
  const std::string& Text() const { return _text; }

 private:
  std::string _text;
  int _visits = 0;
};

}  // namespace Tools::Lab

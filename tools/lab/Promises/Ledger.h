#pragma once

#include <map>
#include <string>

namespace Tools::Lab {

// Holds what was promised against what came.
class Ledger {
 public:
  // The slack is a share of the larger amount.
  void Expect(const std::string& kind, const std::string& what, double promised, double arrived,
              double slack = 0.02);

  // Prints the sums, and throws when anything was broken.
  void Close() const;

 private:
  struct Count {
    int Kept = 0;
    int Broken = 0;
  };
  std::map<std::string, Count> _kinds;
};

}  // namespace Tools::Lab

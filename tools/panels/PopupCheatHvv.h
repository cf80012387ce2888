#pragma once

#include <string>
#include <vector>

#include "tools/panels/Panel.h"

namespace Tools::Panels {

// Whether the player's videos earn well, and which gifts the visitor may therefore bring.
class PopupCheatHvv final : public Panel {
 public:
  static void ForceSetHVV(bool isHighValueViewer);
  // Of one more video. False, and nothing is changed, for what is no amount.
  static bool AddAdRevenue(const std::string& text);
  static void ClearAddAdRevenueList();
  static std::vector<std::string> Listing();

  const char* Title() const override { return "Viewers"; }
  void Draw() override;

 private:
  char _revenue[32] = "0.05";
  bool _isRefused = false;
};

}  // namespace Tools::Panels

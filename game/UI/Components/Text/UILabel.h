#pragma once

#include <string>
#include <string_view>

#include "engine/Math/Color.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// What screens write their texts to. It starts from the values of the Label on its object and passes every
// change on to that; without one it only remembers them.
class UILabel final : public BaseComponent {
 public:
  const std::string& Text();
  void SetText(std::string_view text);
  Engine::Color color();
  void SetColor(Engine::Color color);
  float FontSize();
  void SetFontSize(float size);
  int SortOrder() const { return _sortOrderValue; }
  void SetSortOrder(int order);

  void Initialize();
  void EnsureInitialized();

  void Created() override { EnsureInitialized(); }

 private:
  Engine::Ref<Engine::Label> _label;
  std::string _displayValue;
  Engine::Color _colorValue;
  float _fontSizeValue = 40;
  int _sortOrderValue = 0;
  bool _isInitialized = false;
};

}  // namespace Tovra

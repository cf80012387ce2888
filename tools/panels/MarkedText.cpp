/*
 * Draws a line piece by piece, each in the color that the last mark before it has set, and puts
 * values into templates.
 */
#include "tools/panels/MarkedText.h"

#include <imgui.h>

#include "engine/Core/NumberText.h"

namespace Tools::Panels {
namespace {

struct NamedColor {
  std::string_view Mark;
  ImVec4 Value;
};

// Text marked black is drawn white, as black would hardly show on the library's dark windows.
const NamedColor Colors[] = {{"<color=green>", {0.45f, 0.9f, 0.5f, 1}},
                             {"<color=red>", {1, 0.5f, 0.42f, 1}},
                             {"<color=black>", {1, 1, 1, 1}}};

}  // namespace

void DrawMarkedText(std::string_view text) {
  ImVec4 color = ImGui::GetStyleColorVec4(ImGuiCol_Text);
  const ImVec4 usual = color;
  bool isFirst = true;
  while (!text.empty()) {
    if (text.front() == '<' && text.find('>') != std::string_view::npos) {
      const std::string_view mark = text.substr(0, text.find('>') + 1);
      text.remove_prefix(mark.size());
      // Marks do not nest: the end of one returns to the usual color, not to an outer one. An
      // unknown mark is dropped and changes nothing.
      if (mark == "</color>") color = usual;
      for (const NamedColor& named : Colors) {
        if (named.Mark == mark) color = named.Value;
      }
      continue;
    }
    // The search skips the first character, so a "<" that opens no mark is drawn as text and the
    // loop still moves on: "a<b" gives "a" and "<b".
    const std::string_view part = text.substr(0, text.find('<', 1));
    text.remove_prefix(part.size());
    if (!isFirst) ImGui::SameLine(0, 0);
    isFirst = false;
    ImGui::PushStyleColor(ImGuiCol_Text, color);
    ImGui::TextUnformatted(part.data(), part.data() + part.size());
    ImGui::PopStyleColor();
  }
}

std::string Format(std::string_view text, std::string_view value) {
  std::string result(text);
  // Only the first place is filled, and a text without one comes back unchanged.
  const std::size_t place = result.find("{0}");
  return place == std::string::npos ? result : result.replace(place, 3, value);
}

std::string Format(std::string_view text, int value) {
  return Format(text, std::string_view(std::to_string(value)));
}
std::string Format(std::string_view text, float value) {
  return Format(text, std::string_view(Engine::FloatText(value)));
}
std::string Format(std::string_view text, double value) {
  return Format(text, std::string_view(Engine::ShortestText(value)));
}

}  // namespace Tools::Panels

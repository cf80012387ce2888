#pragma once

#include <string>
#include <vector>

// What a translator, a server or another player may hand to a label.
inline std::vector<std::string> BadTexts() {
  return {"<color=red>never closed",
          "</size></b>closed twice</b>",
          "<b><size=120%><color=#00f>crossed</b></color></size>",
          "<blink>unknown</blink> and 1 < 2",
          "cut off <color=",
          "שלום עולם مرحبا بالعالم",
          "日本語 \U0001F33F",
          "broken \xC3\x28 \xF0\x9F",
          "Donaudampfschifffahrtsgesellschaftskapitänsmützenabzeichenherstellungsbetrieb"};
}

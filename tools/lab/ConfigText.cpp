/*
 * Supplies the config document as unparsed text. TakeConfigText also takes --config out of the
 * arguments, so it must be called before ExpectEnd.
 */
#include "tools/lab/ConfigText.h"

#include "engine/Core/Arguments.h"
#include "engine/Storage/Files.h"
#include "game/Setting/ResourceDataManager.h"

namespace Tools::Lab {

std::string BuiltInConfigText() { return Tovra::ResourceDataManager::LoadText("Config/LocalGameConfig"); }

std::string TakeConfigText(Engine::Arguments& arguments) {
  const auto file = arguments.TakeText("--config");
  return file ? Engine::Files::Read(*file) : BuiltInConfigText();
}

}  // namespace Tools::Lab

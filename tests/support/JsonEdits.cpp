/*
 * Parses JSON text once, applies the edits to that one document in their order, and writes it out
 * again. A later edit therefore sees what the earlier ones did.
 */
#include "tests/support/JsonEdits.h"

#include <rapidjson/document.h>
#include <rapidjson/pointer.h>
#include <rapidjson/writer.h>

#include <stdexcept>

#include "engine/Core/Words.h"
#include "game/Setting/ResourceDataManager.h"

std::string Edited(std::string_view json, const std::vector<JsonEdit>& edits) {
  rapidjson::Document document;
  document.Parse(json.data(), json.size());
  for (const JsonEdit& edit : edits) {
    // The path "strains[0].d" becomes "/strains/0/d". The empty piece between "]" and "." is
    // skipped.
    std::string steps;
    for (std::string_view rest = edit.Path; !rest.empty();) {
      if (const std::string_view step = Engine::TakeWord(rest, ".[]"); !step.empty())
        steps += "/" + std::string(step);
    }
    const rapidjson::Pointer place(steps.c_str());
    // Uses the document's allocator, so the swap below can move the value in and its memory lives
    // as long as the document.
    rapidjson::Document value(&document.GetAllocator());
    if (edit.Value.empty() ? !place.Erase(document) : value.Parse(edit.Value.c_str()).HasParseError()) {
      throw std::invalid_argument("cannot edit " + edit.Path);
    }
    // Create adds the parts of the path that are not there yet.
    if (!edit.Value.empty()) place.Create(document).Swap(value);
  }
  rapidjson::StringBuffer text;
  rapidjson::Writer<rapidjson::StringBuffer> writer(text);
  document.Accept(writer);
  return text.GetString();
}

std::string EditedConfig(std::vector<JsonEdit> edits) {
  for (JsonEdit& edit : edits) edit.Path.insert(0, "Settings.");
  return Edited(Tovra::ResourceDataManager::LoadText("Config/LocalGameConfig"), edits);
}

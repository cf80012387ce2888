/*
 * Checks a config document, the labels and their translations, prints a line for each finding, and
 * throws with their number if any count. Check gathers two lists: findings about the document and
 * its names count in each run, those about wordings only when --labels names a file. Empty rewards
 * are looked for last, and only in a document without findings, because that step puts the
 * document in force.
 */
#include <algorithm>
#include <cstdio>
#include <iterator>
#include <set>
#include <stdexcept>

#include "bench/samples/RewardRolls.h"
#include "bench/samples/Sandbox.h"
#include "engine/Core/Arguments.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Records/Json.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/Resources.h"
#include "game/Setting/Check/BalanceFiles.h"
#include "game/Setting/Check/LabelCheck.h"
#include "game/Setting/Check/WorldCheck.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/ResourceDataManager.h"
#include "tools/lab/ConfigText.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

// Of the document and of the events that ship with the game.
std::vector<Tovra::Check::Finding> FindEnglishNames(const std::string& text,
                                                    const Tovra::LabelIndex& labels) {
  std::vector<Tovra::Check::Finding> all = Tovra::Check::CheckNames(text, labels);
  // Several events may share a balance key, and the set has each balance checked once. A key
  // without a built-in file is passed over below.
  std::set<std::string> balanceKeys;
  for (const auto& event : Tovra::EventLookups::Events())
    balanceKeys.insert(std::string(event->BalanceKey()));
  for (const std::string& key : balanceKeys) {
    if (const auto balance = Tovra::Check::BuiltInBalanceFile(key))
      std::ranges::move(Tovra::Check::CheckNames(*balance, labels), std::back_inserter(all));
  }
  return all;
}

// So that a change to one is a change to one line.
std::string InLines(const Tovra::Check::Originals& texts) {
  // The opening brace comes with the first pair and a comma before each later one, so none trails
  // behind the last.
  std::string lines;
  for (const auto& [key, text] : texts)
    lines +=
        (lines.empty() ? "{\n  " : ",\n  ") + Engine::Json::Write(key) + ": " + Engine::Json::Write(text);
  return lines + "\n}\n";
}

}  // namespace

void Check(Engine::Arguments& arguments) {
  const std::string text = TakeConfigText(arguments);
  const auto labels = arguments.TakeText("--labels");
  const auto note = arguments.TakeText("--note-translations");
  arguments.ExpectEnd();

  Engine::HeadlessPlatform platform;
  const Bench::Sandbox sandbox(platform);
  const Tovra::LabelIndex index(labels ? Engine::Files::Read(*labels)
                                       : Tovra::ResourceDataManager::LoadText("Config/Labels"));
  auto findings = Tovra::Check::CheckWorld(text);
  // Written before the findings are counted, so the file is there even when the run then fails on
  // them.
  if (note) Engine::Files::Write(*note, InLines(Tovra::Check::OriginalsOf(index)));
  auto wordings = Tovra::Check::CheckLabels(index);
  std::ranges::move(Tovra::Check::CheckTranslations(
                        index, Engine::Json::Parse<Tovra::Check::Originals>(
                                   Engine::Resources::BuiltIn().Read("Config/TranslatedFrom.txt"))),
                    std::back_inserter(wordings));
  std::ranges::move(FindEnglishNames(text, index), std::back_inserter(findings));
  for (const auto& list : {findings, wordings}) {
    for (const auto& [path, reason] : list)
      std::printf("%s: %s\n", path.empty() ? "the document" : path.c_str(), reason.c_str());
  }
  // The build lets a new text wait for its translation.
  std::size_t count = findings.size() + (labels ? wordings.size() : 0);
  // A document with faults can't be played.
  if (findings.empty()) {
    // The rolls read the settings in force, so the document has to take their place before
    // FindEmptyRewards runs.
    Tovra::GameConfigData::Replace(Tovra::GameConfigData::Parse(text));
    const std::vector<std::string> rewards = ::Bench::FindEmptyRewards();
    for (const std::string& reward : rewards) std::printf("%s\n", reward.c_str());
    count += rewards.size();
  }
  // Sends the findings out before the exception leaves, so that they come ahead of a message about
  // it on another stream.
  std::fflush(stdout);
  if (count > 0) throw std::runtime_error(std::to_string(count) + (count == 1 ? " finding" : " findings"));
  std::puts("The world holds together.");
}

}  // namespace Tools::Lab

/*
 * Runs RapidJSON in two ways, as a bare parse and as repeated writing of a document parsed
 * beforehand; text it cannot parse throws in both.
 */
#include "bench/rivals/JsonRival.h"

#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <memory>
#include <stdexcept>

namespace Bench {
namespace {

constexpr unsigned ParseFlags = rapidjson::kParseFullPrecisionFlag | rapidjson::kParseNanAndInfFlag;

void Require(rapidjson::ParseResult result) {
  if (result.IsError()) throw std::runtime_error("the rival cannot read the document");
}

}  // namespace

void ReadAndDropJson(std::string_view text) {
  rapidjson::BaseReaderHandler<> dropping;
  rapidjson::MemoryStream stream(text.data(), text.size());
  Require(rapidjson::Reader().Parse<ParseFlags>(stream, dropping));
}

std::function<void()> ReadyJsonWriter(std::string_view text) {
  const auto document = std::make_shared<rapidjson::Document>();
  Require(document->Parse<ParseFlags>(text.data(), text.size()));
  // A std::function must be copyable and a Document is not, so both objects are shared; clearing
  // the buffer keeps its memory for the next run.
  return [document, buffer = std::make_shared<rapidjson::StringBuffer>()] {
    buffer->Clear();
    rapidjson::Writer<rapidjson::StringBuffer> writer(*buffer);
    document->Accept(writer);
  };
}

}  // namespace Bench

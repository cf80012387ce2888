/*
 * Copies a document by writing it out as JSON text and parsing that into new records.
 */
#include "bench/samples/Reread.h"

#include "engine/Records/FieldList.h"
#include "engine/Records/Json.h"

namespace Bench {

Engine::Ptr<Tovra::GameConfigData> Reread(const Engine::Ptr<Tovra::GameConfigData>& document) {
  return Tovra::GameConfigData::Parse(Engine::Json::Write(document));
}

}  // namespace Bench

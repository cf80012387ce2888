#pragma once

#include "engine/Records/Ptr.h"

namespace Tovra {

// GameConfigData's number of the current document.
int CurrentDocumentNumber();

// The answer of one look-up in the main document, which holds until the document or the level is another.
template <class T>
class RememberedRecord {
 public:
  // The search must give the index's own Ptr, which lives as long as its document.
  template <class Search>
  const Engine::Ptr<T>& Get(int level, const Search& search) const {
    if (const int document = CurrentDocumentNumber(); document != _document || level != _level) {
      _record = &search();
      _document = document;
      _level = level;
    }
    return *_record;
  }
  template <class Search>
  const Engine::Ptr<T>& Get(const Search& search) const {
    return Get(0, search);
  }

 private:
  mutable const Engine::Ptr<T>* _record = nullptr;
  mutable int _document = 0;
  mutable int _level = 0;
};

}  // namespace Tovra

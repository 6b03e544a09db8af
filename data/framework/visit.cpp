/*
 * Each thread stacks the records it is visiting; a Visit checks the stack before pushing, so
 * visits must nest.
 */
#include "data/framework/visit.h"

#include <vector>

#include "engine/core/contains.h"

namespace Zal {
namespace {

thread_local std::vector<const Record*> visited;

}  // namespace

Visit::Visit(const Record& record) : _isRepeated(Engine::Contains(visited, &record)) {
  visited.push_back(&record);
}

Visit::~Visit() { visited.pop_back(); }

}  // namespace Zal

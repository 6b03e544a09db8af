#include "data/framework/visit.h"

#include <algorithm>
#include <vector>

namespace Zal {
namespace {

thread_local std::vector<const Record*> visited;

}  // namespace

Visit::Visit(const Record& record) : _isRepeated(std::ranges::count(visited, &record) > 0) {
  visited.push_back(&record);
}

Visit::~Visit() { visited.pop_back(); }

}  // namespace Zal

// What narrows a requirement: which creatures, matches, abilities, incubators or missions count. The server
// applies filters; the client only puts their words into the requirement's description.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct RequirementFilter : Record {
  // Values for a description, in the player's language.
  virtual std::vector<std::string> GetDynamicSubstrings() const { return {}; }

 protected:
  RequirementFilter() = default;
};

// What all filters say, in their order.
template <class Filter>
std::vector<std::string> SubstringsOf(const std::vector<Ptr<Filter>>& filters) {
  std::vector<std::string> all;
  for (const Ptr<Filter>& filter : filters) {
    if (!filter) continue;
    for (std::string& text : filter->GetDynamicSubstrings()) all.push_back(std::move(text));
  }
  return all;
}

}  // namespace Zal

// Finds those whose name contains a text, in any case:
//
//   NameIndex<size_t> names;
//   names.Add("Rex#1234", 7);
//   names.Find("x#12");        // 7
//
// All ends of all names stand in one order, so that a search only looks where they begin with the text.
#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "base/values/text.h"

namespace Zal {

template <class T>
class NameIndex {
 public:
  void Add(const std::string& name, T value) {
    const std::string small = Orvex::ToLower(name);
    for (size_t start = 0; start < small.size(); start++) {
      const std::pair<std::string, T> end{small.substr(start), value};
      _ends.insert(std::ranges::upper_bound(_ends, end), end);
    }
  }

  // In order, each once. An empty text is in no name.
  std::vector<T> Find(const std::string& text) const {
    const std::string small = Orvex::ToLower(text);
    std::vector<T> found;
    auto end = std::ranges::lower_bound(_ends, small, {}, &std::pair<std::string, T>::first);
    for (; !small.empty() && end != _ends.end() && end->first.starts_with(small); ++end)
      found.push_back(end->second);
    std::ranges::sort(found);
    const auto repeated = std::ranges::unique(found);
    found.erase(repeated.begin(), repeated.end());
    return found;
  }

 private:
  std::vector<std::pair<std::string, T>> _ends;
};

}  // namespace Zal

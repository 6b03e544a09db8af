/*
 * Keeps headers in a list that is searched from the front without regard to case, so each name
 * occurs at most once.
 */
#include "sdk/http/http_headers.h"

#include <algorithm>

#include "base/values/text.h"

namespace Kestova {

HttpHeaders::HttpHeaders(std::initializer_list<Entry> entries) {
  // Goes through operator[], so a name given twice keeps its first place and spelling but takes
  // the last value.
  for (const auto& [name, value] : entries) (*this)[name] = value;
}

const std::string* HttpHeaders::Find(const std::string& name) const {
  const auto found = std::ranges::find_if(
      _entries, [&name](const Entry& entry) { return Orvex::EqualsIgnoringCase(entry.first, name); });
  return found == _entries.end() ? nullptr : &found->second;
}

std::string& HttpHeaders::operator[](const std::string& name) {
  for (Entry& entry : _entries)
    if (Orvex::EqualsIgnoringCase(entry.first, name)) return entry.second;
  return _entries.emplace_back(name, "").second;
}

void HttpHeaders::AddMissing(const std::string& name, const std::string& value) {
  if (!Contains(name)) _entries.emplace_back(name, value);
}

}  // namespace Kestova

// The headers of a request or an answer: their names in any case, and they themselves in the order in which they were first
// set. Another value leaves a header where it is.
#pragma once
#include <initializer_list>
#include <string>
#include <utility>
#include <vector>

namespace Kestova {

class HttpHeaders {
 public:
  using Entry = std::pair<std::string, std::string>;

  HttpHeaders() = default;
  HttpHeaders(std::initializer_list<Entry> entries);

  auto begin() const { return _entries.begin(); }
  auto end() const { return _entries.end(); }
  bool Contains(const std::string& name) const { return Find(name); }
  // None when there is none.
  const std::string* Find(const std::string& name) const;
  // Adds an empty one when there is none.
  std::string& operator[](const std::string& name);
  // Leaves one that is there as it is.
  void AddMissing(const std::string& name, const std::string& value);

 private:
  std::vector<Entry> _entries;
};

}  // namespace Kestova

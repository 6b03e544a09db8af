// What a developer would read after a crash: who played, on what, the latest lines of the log, and failures that the game
// survived. Here it is kept, the latest at most. Main thread only.
#pragma once
#include <deque>
#include <map>
#include <string>

namespace Engine {

class CrashReports {
 public:
  void Log(const std::string& line) { Add(_lines, line); }
  void Record(const std::string& failure) { Add(_failures, failure); }
  void SetUser(const std::string& user) { _user = user; }
  void SetKey(const std::string& key, const std::string& value) { _keys[key] = value; }

  const std::deque<std::string>& Lines() const { return _lines; }
  const std::deque<std::string>& Failures() const { return _failures; }
  const std::string& User() const { return _user; }
  const std::map<std::string, std::string>& Keys() const { return _keys; }

 private:
  static constexpr size_t KEPT = 200;
  static void Add(std::deque<std::string>& to, const std::string& text) {
    to.push_back(text);
    if (to.size() > KEPT) to.pop_front();
  }

  std::deque<std::string> _lines, _failures;
  std::string _user;
  std::map<std::string, std::string> _keys;
};

}  // namespace Engine

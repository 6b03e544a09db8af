#include "engine/testing/expected_mistake.h"

#include <gtest/gtest.h>
#include <mutex>
#include <vector>

#include "engine/core/contains.h"

namespace Engine {
namespace {

std::mutex lock;
std::vector<ExpectedMistake*> expected;

}  // namespace

void HearMistake(std::string_view text) {
  std::lock_guard guard(lock);
  bool isExpected = false;
  for (ExpectedMistake* const mistake : expected) {
    if (!Contains(text, mistake->_words)) continue;
    isExpected = mistake->_hasCome = true;
  }
  if (!isExpected) ADD_FAILURE() << "A mistake was logged: " << text;
}

ExpectedMistake::ExpectedMistake(std::string words) : _words(std::move(words)) {
  std::lock_guard guard(lock);
  expected.push_back(this);
}

ExpectedMistake::~ExpectedMistake() {
  std::lock_guard guard(lock);
  std::erase(expected, this);
  EXPECT_TRUE(_hasCome) << "No mistake was logged that says: " << _words;
}

}  // namespace Engine

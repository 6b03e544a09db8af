// Records can hold themselves, through others, and then a question that goes from record to record would
// never end. A visit notices that:
//
//   const Visit visit(*this);
//   if (visit.IsRepeated()) return false;
#pragma once
#include "data/framework/forward.h"

namespace Zal {

class Visit {
 public:
  explicit Visit(const Record& record);
  ~Visit();
  Visit(const Visit&) = delete;
  Visit& operator=(const Visit&) = delete;

  // Whether the record was being visited already.
  bool IsRepeated() const { return _isRepeated; }

 private:
  const bool _isRepeated;
};

}  // namespace Zal

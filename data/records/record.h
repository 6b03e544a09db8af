// What the header of every record includes. docs/records.md shows how to write one.
#pragma once
#include "data/framework/authored_object.h"
#include "data/framework/content.h"
#include "data/framework/record.h"
#include "data/records/forward.h"

#pragma once

// What a header needs to describe a class or enumeration; the tables are made in its .cpp file, with
// Register.h.

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>

namespace platform {

template <class T>
class Marks;

}  // namespace platform

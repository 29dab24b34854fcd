# Fails when a storey includes from one above it. STOREYS lists them from the ground up.

cmake_minimum_required(VERSION 3.25)

set(above ${STOREYS})
set(faults "")
foreach(storey ${STOREYS})
    list(REMOVE_ITEM above ${storey})
    file(GLOB_RECURSE files ${SOURCE}/${storey}/*.h ${SOURCE}/${storey}/*.cpp)
    foreach(file ${files})
        file(STRINGS ${file} includes REGEX "^#include \"")
        foreach(include ${includes})
            string(REGEX REPLACE "^#include \"([^/\"]*).*" "\\1" from "${include}")
            if(from IN_LIST above)
                string(APPEND faults "${file}: ${include} stands above ${storey}/\n")
            endif()
        endforeach()
    endforeach()
endforeach()

if(faults)
    message(FATAL_ERROR "${faults}")
endif()

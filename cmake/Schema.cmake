# schema(NAME FOLDER [library ...]): a library of the message classes that protoc generates from FOLDER/proto/*.proto.
# Include them as <proto/FILE.pb.h>.
set(SCHEMA_FOLDER ${PROJECT_BINARY_DIR}/schema)
file(MAKE_DIRECTORY ${SCHEMA_FOLDER})

function(schema NAME FOLDER)
  file(GLOB FILES CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/${FOLDER}/proto/*.proto)
  foreach(FILE ${FILES})
    get_filename_component(MESSAGES ${FILE} NAME_WE)
    set(GENERATED ${SCHEMA_FOLDER}/proto/${MESSAGES}.pb)
    # One command per file, so that a change generates only the classes of this file and of those that import it. protoc
    # lists the imports in the .d file.
    add_custom_command(OUTPUT ${GENERATED}.cc ${GENERATED}.h DEPENDS ${FILE} DEPFILE ${GENERATED}.d
      COMMENT "Generating the messages of ${FOLDER}/proto/${MESSAGES}.proto"
      COMMAND protobuf::protoc
        --proto_path=${PROJECT_SOURCE_DIR}/${FOLDER} --proto_path=${PROJECT_SOURCE_DIR}/src/protocol
        --cpp_out=${SCHEMA_FOLDER} --dependency_out=${GENERATED}.d ${FILE} VERBATIM)
    list(APPEND SOURCES ${GENERATED}.cc)
  endforeach()
  add_library(${NAME} STATIC ${SOURCES})
  set_target_properties(${NAME} PROPERTIES UNITY_BUILD OFF)  # generated files all use the same names
  target_include_directories(${NAME} SYSTEM PUBLIC ${SCHEMA_FOLDER})
  target_link_libraries(${NAME} PUBLIC ${ARGN} protobuf::libprotobuf PRIVATE project_flags)
  target_compile_options(${NAME} PRIVATE -w)
endfunction()

schema(schema src/protocol)
schema(server_schema src/server schema)

// The document types and print formats that every establishment has from the start.
#pragma once

namespace dorva {

namespace table {
struct Dokument;
struct PozFakt;
}
class Transaction;

// Fill the pattern of an enterprise.
bool add_document_types(Transaction& change, table::Dokument& types);
bool add_print_formats(Transaction& change, table::PozFakt& formats);

}

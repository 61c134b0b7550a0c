// Payment demands.
#pragma once

#include "settlements/register/marked_documents.h"

namespace dorva {

void druk_przel(const MarkedDocuments& documents); // prints demands for these documents

}
